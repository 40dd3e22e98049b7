import { memo, useLayoutEffect } from 'react';
import { View } from 'react-native';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { useShallowComparedState } from '../../../foundation/hooks/useShallowComparedState';
import { createStyles } from '../../../foundation/theme/createStyles';
import { useMouseAwareProps } from '../../input/useMouseAwareProps';
import type { FiniteListController } from './FiniteListController';
import type { Entry } from './finiteListLayout';
import type { FiniteListItem, FiniteListProps } from './finiteListProps';

interface Props<Item extends FiniteListItem>
  extends Pick<FiniteListProps<Item>, 'horizontal' | 'renderItem' | 'renderPlaceholder'> {
  readonly list: FiniteListController<Item>;
  readonly entry: Entry<Item>;
  readonly index: number;
  readonly selected: boolean;
  readonly nearViewPort: boolean;
  /** Missing while there is no pointer, and for an entry that can't be pressed. */
  readonly onClick?: (index: number) => void;
}

const styles = createStyles({ frame: { position: 'absolute' } });

function ListEntry<Item extends FiniteListItem>(props: Props<Item>) {
  const { list, entry, index, selected, nearViewPort, onClick } = props;
  const readFocus = () => list.hasFocus && list.focusedIndex === index;
  const [hasListFocus, setHasListFocus] = useShallowComparedState(readFocus());
  const followFocus = useFunction(() => setHasListFocus(readFocus()));
  // React answers each change of an external store with a task of its own, which every key would pay for.
  useLayoutEffect(() => list.subscribe(followFocus), [list, followFocus]);
  // A refresh can give the entry another index.
  useLayoutEffect(followFocus);
  const { data, layout, mainAxisPosition } = entry;
  const size = { width: layout.width, height: layout.height };
  const place = props.horizontal
    ? { top: layout.top ?? 0, start: mainAxisPosition }
    : { top: mainAxisPosition, start: layout.left ?? 0 };
  const { hovered, style, ...mouseProps } = useMouseAwareProps({
    style: [styles.frame, size, place],
    onClick: onClick && (() => onClick(index)),
  });

  const info = { focused: hasListFocus || (hovered && onClick !== undefined), size, nearViewPort };
  return (
    <View {...mouseProps} style={style} dataSet={hasListFocus ? { focused: true } : undefined}>
      {data ? props.renderItem({ ...info, item: data, selected }) : props.renderPlaceholder?.(info)}
    </View>
  );
}

/** Follows the list's focus by itself, so that a key renders only the entry that it leaves and the one it reaches. */
export const FiniteListItemComponent = memo(ListEntry) as typeof ListEntry;
