/*
 * Divides its props between a hook that deals with the pointer and the view that is drawn, then
 * joins the results on that view.
 */
import type { Ref } from 'react';
import type { ViewProps } from '../../foundation/elements/View';
import { View } from '../../foundation/elements/View';
import type { HitSlopSize } from './HitSlop';
import { HitSlop } from './HitSlop';
import type { MouseAwareProps } from './useMouseAwareProps';
import { useMouseAwareProps } from './useMouseAwareProps';

export interface MouseAwareViewProps extends MouseAwareProps, Omit<ViewProps, keyof MouseAwareProps> {
  readonly hitSlop?: HitSlopSize;
  readonly ref?: Ref<HTMLElement>;
}

/** A view for the pointer alone: it reports hover and clicks, and never has the focus. */
export function MouseAwareView(props: MouseAwareViewProps) {
  // The names taken out here would otherwise reach the view with `viewProps`; the hook still gets
  // them, through `props`.
  const { hoverStyle, cursorPointerOnHover, onHoverChange, hitSlop, children, ...viewProps } = props;
  // Spread after `viewProps`, so the hook's value wins where both have a prop of the same name.
  const { hovered, ...mouseProps } = useMouseAwareProps(props);
  return (
    <View {...viewProps} {...mouseProps}>
      {hitSlop !== undefined && <HitSlop size={hitSlop} />}
      {children}
    </View>
  );
}
