import type { MouseEvent } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import { createStyles } from '../../foundation/theme/createStyles';
import { useHover } from './useHover';

export interface MouseAwareProps {
  readonly style?: StyleProp;
  readonly hoverStyle?: StyleProp;
  /** By default there is a hand over whatever can be clicked. */
  readonly cursorPointerOnHover?: boolean;
  readonly onHoverChange?: (hovered: boolean) => void;
  /** The click goes no further: what lies around the view doesn't get it too. */
  readonly onClick?: (event: MouseEvent) => void;
}

const styles = createStyles({ hand: { cursor: 'pointer' } });

/** Answers `hovered`, and beside it the props that make a view follow the pointer. */
export function useMouseAwareProps({
  style,
  hoverStyle,
  cursorPointerOnHover,
  onHoverChange,
  onClick,
}: MouseAwareProps) {
  const { hovered, onHoverStateChanged, mouseEnabled } = useHover();
  const report = (isOver: boolean) => {
    // A browser makes up an entry for every tap, and no leaving.
    if (isOver && !mouseEnabled) return;
    onHoverStateChanged(isOver);
    onHoverChange?.(isOver);
  };
  return {
    hovered,
    style: [style, (cursorPointerOnHover ?? onClick !== undefined) && styles.hand, hovered && hoverStyle],
    onMouseEnter: () => report(true),
    onMouseLeave: () => report(false),
    onClick:
      onClick &&
      ((event: MouseEvent) => {
        event.stopPropagation();
        onClick(event);
      }),
  };
}
