/*
 * Draws one arrow of a finite list, for a step back or forth, and nothing when the controller
 * finds no target that way. The controller holds the state; the arrow subscribes to it and moves
 * its focus when pressed.
 */
import { useSyncExternalStore } from 'react';
import { dimensions } from '../../../foundation/dimensions';
import { Direction } from '../../input/nativeActions';
import { NavArrow } from '../NavArrow';
import type { FiniteListController, Step } from './FiniteListController';
import type { FiniteListItem, FiniteListProps, NavigationArrowInfo } from './finiteListProps';

interface Props<Item extends FiniteListItem>
  extends Pick<FiniteListProps<Item>, 'horizontal' | 'navigationArrowsInsets' | 'renderNavigationArrow'> {
  readonly list: FiniteListController<Item>;
  readonly step: Step;
}

/**
 * The arrow is as long as the largest item across the list, and has a fixed depth along it.
 */
function renderPlainArrow({ horizontal, maxItemDimensions: { width, height }, ...props }: NavigationArrowInfo) {
  const depth = dimensions.buttons.small;
  return <NavArrow {...props} width={horizontal ? depth : width} height={horizontal ? height : depth} />;
}

/** Shown while the list can move that way. */
export function FiniteListArrow<Item extends FiniteListItem>({
  list,
  step,
  horizontal = false,
  navigationArrowsInsets,
  renderNavigationArrow = renderPlainArrow,
}: Props<Item>) {
  // The snapshot is a boolean, so a change in the list renders the arrow only when the answer
  // flips.
  const canMove = useSyncExternalStore(list.subscribe, () => list.findArrowTarget(step) !== undefined);
  if (!canMove) return null;

  const [back, forth] = horizontal ? [Direction.Left, Direction.Right] : [Direction.Up, Direction.Down];
  const getLargest = (side: 'width' | 'height') => Math.max(...list.entries.map(({ layout }) => layout[side]));
  return renderNavigationArrow({
    direction: step > 0 ? forth : back,
    // The target is sought again at the press; if none is left, the focus stays at its index.
    onPress: () => list.focus(list.findArrowTarget(step) ?? list.focusedIndex),
    insets: navigationArrowsInsets,
    maxItemDimensions: { width: getLargest('width'), height: getLargest('height') },
    horizontal,
  });
}
