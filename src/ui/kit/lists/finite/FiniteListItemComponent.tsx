/*
 * Places one entry of the list and renders its content, an item or a placeholder. The outer frame
 * holds position, size and mouse handling, and the inner content holds the focus state. Both
 * listen to the controller for their own index: the frame only sets an attribute on its element,
 * while the content renders again. A moving focus therefore passes by the list's body and the
 * other entries.
 */
import { memo, useLayoutEffect, useRef } from 'react';
import { View } from '../../../foundation/elements/View';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { useShallowComparedState } from '../../../foundation/hooks/useShallowComparedState';
import { createStyles } from '../../../foundation/theme/createStyles';
import { useMouseAwareProps } from '../../input/useMouseAwareProps';
import type { FiniteListController } from './FiniteListController';
import type { Entry } from './finiteListLayout';
import type { FiniteListItem, FiniteListProps } from './finiteListProps';

interface ContentProps<Item extends FiniteListItem>
  extends Pick<FiniteListProps<Item>, 'renderItem' | 'renderPlaceholder'> {
  readonly list: FiniteListController<Item>;
  readonly entry: Entry<Item>;
  readonly index: number;
  readonly selected: boolean;
  readonly nearViewPort: boolean;
}

interface Props<Item extends FiniteListItem> extends ContentProps<Item> {
  readonly horizontal?: boolean;
  /** Missing while there is no pointer, and for an entry that can't be pressed. */
  readonly onClick?: (index: number) => void;
}

const styles = createStyles({ frame: { position: 'absolute' } });

function ListEntry<Item extends FiniteListItem>({ horizontal, onClick, ...props }: Props<Item>) {
  const { layout, mainAxisPosition } = props.entry;
  const frame = useRef<HTMLElement>(null);
  // `start` rather than `left` lets the place follow the reading direction.
  const place = horizontal
    ? { top: layout.top ?? 0, start: mainAxisPosition }
    : { top: mainAxisPosition, start: layout.left ?? 0 };
  const { hovered, style, ...mouseProps } = useMouseAwareProps({
    style: [styles.frame, { width: layout.width, height: layout.height }, place],
    onClick: onClick && (() => onClick(props.index)),
  });
  // Written straight to the element, because a state here would render the frame along with its
  // content.
  useEntryFocus(props, (isFocused) => {
    if (isFocused) frame.current?.setAttribute('data-focused', 'true');
    else frame.current?.removeAttribute('data-focused');
  });
  return (
    <View ref={frame} {...mouseProps} style={style}>
      <EntryContent {...props} isHovered={hovered && onClick !== undefined} />
    </View>
  );
}

/** Follows the list's focus by itself, so that a key renders only what is inside two frames. */
function EntryContent<Item extends FiniteListItem>(props: ContentProps<Item> & { readonly isHovered: boolean }) {
  const { list, index, selected, nearViewPort, isHovered } = props;
  const { data, layout } = props.entry;
  // Read while rendering, so that an entry mounted under the focus looks focused from its first
  // render.
  const [hasListFocus, setHasListFocus] = useShallowComparedState(list.showsFocus(index));
  useEntryFocus(props, setHasListFocus);

  const size = { width: layout.width, height: layout.height };
  // To the renderer a hovered entry looks like a focused one, though the list's focus stays where
  // it is.
  const info = { focused: hasListFocus || isHovered, size, nearViewPort };
  return data === undefined ? props.renderPlaceholder?.(info) : props.renderItem({ ...info, item: data, selected });
}

/** React answers each change of an external store with a task of its own, which every key would pay for. */
function useEntryFocus<Item extends FiniteListItem>(
  { list, index }: Pick<ContentProps<Item>, 'list' | 'index'>,
  onFocusChange: (isFocused: boolean) => void,
): void {
  const report = useFunction(onFocusChange);
  // The first `follow` catches a focus that moved between render and effect. It also corrects the
  // state when the component gets another index, as the initial state is not read again then.
  useLayoutEffect(() => {
    const follow = () => report(list.showsFocus(index));
    follow();
    return list.watchEntry(index, follow);
  }, [list, index, report]);
}

/**
 * Works because the layout keeps the records of unchanged entries, so their props compare as
 * equal. The cast gives back the type parameter that `memo` loses.
 */
export const FiniteListItemComponent = memo(ListEntry) as typeof ListEntry;
