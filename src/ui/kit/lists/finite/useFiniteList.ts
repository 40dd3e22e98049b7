/*
 * Connects the list's controller to React and to the focus engine. One hook creates the
 * controller, loads it on mounting and passes on the changes of props that need a reaction. The
 * other registers the list as a single focus leaf and turns arrows and presses into calls on the
 * controller. What an arrow handler answers decides whether the key is used up here or may lead
 * out of the list.
 */
import type { RefObject } from 'react';
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { isDesktopBrowser } from '../../../../platform/flags';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { useLazyValue } from '../../../foundation/hooks/useLazyValue';
import { useLeadingPassDebounce } from '../../../foundation/hooks/useLeadingPassDebounce';
import { useThrottle } from '../../../foundation/hooks/useThrottle';
import { blurNatively, focusNatively } from '../../focus/platformFocus';
import { useFocusLeaf } from '../../focus/useFocusLeaf';
import { useFocusability } from '../../focus/useForceFocus';
import { Direction } from '../../input/nativeActions';
import type { Step } from './FiniteListController';
import { FiniteListController } from './FiniteListController';
import type { FiniteListItem, FiniteListProps } from './finiteListProps';
import { PerpendicularNavigationDirection } from './finiteListProps';

const DEFAULT_REFRESH_DELAY_MS = 3000;

/** The list's controller, kept in step with its props. */
export function useFiniteList<Item extends FiniteListItem>(props: FiniteListProps<Item>): FiniteListController<Item> {
  // The controller is made once and asks for the props through this function, so it doesn't keep
  // those of the first render.
  const getProps = useFunction(() => props);
  const list = useLazyValue(() => new FiniteListController(getProps));
  // Loading makes a new source each time, so the list can be loaded again after it was disposed
  // of.
  useLayoutEffect(() => {
    list.load();
    return () => list.dispose();
  }, [list]);

  // A factory written inline is another function on each render. Without the delay each of them
  // would start the reading anew.
  const reload = useLeadingPassDebounce(() => list.load(), {
    delay: props.dataRefreshDebounceDelay ?? DEFAULT_REFRESH_DELAY_MS,
  });
  useChangeEffect(() => reload(), [props.dataFetcherFactory]);
  useChangeEffect(() => list.layOut(), [props.getItemLayout, props.horizontal, props.fixedFocusPosition]);
  useChangeEffect(() => list.moveToSelected(), [props.isItemSelected]);
  return list;
}

/** Makes the whole list one leaf of the focus engine. An arrow that the list has no use for leads out of it. */
export function useFiniteListFocus<Item extends FiniteListItem>(
  list: FiniteListController<Item>,
  view: RefObject<HTMLElement | null>,
  { horizontal = false, focusOnAppear, focusPriority, onPress, onPerpendicularNavigation }: FiniteListProps<Item>,
) {
  // Also true if there are items but none takes the focus. A placeholder does take it, so a list
  // that is still loading can be entered. As the snapshot is a boolean, scrolling alone renders
  // nothing here.
  const isEmpty = useSyncExternalStore(list.subscribe, () => !list.isFocusable(list.focusedIndex));
  const moveHeld = useThrottle((step: Step) => list.move(step, true));
  const leaf = useFocusLeaf(view, {
    disabled: isEmpty,
    focusPriority,
    onFocusChange(hasFocus) {
      if (hasFocus && view.current) focusNatively(view.current, true);
      else if (view.current) blurNatively(view.current);
      list.setHasFocus(hasFocus);
    },
    onPress: () => list.focusedItem !== undefined && onPress?.(list.focusedItem),
    onArrow(direction, isRepeat) {
      const item = list.focusedItem;
      const step = direction === Direction.Right || direction === Direction.Down ? 1 : -1;
      // True for an arrow across the list, such as Left in a vertical one. The list's focus
      // doesn't move then, and the answer is false even if the callback was called.
      if (horizontal !== (direction === Direction.Left || direction === Direction.Right)) {
        const { Start, End } = PerpendicularNavigationDirection;
        if (item !== undefined) onPerpendicularNavigation?.(item, step > 0 ? End : Start);
        return false;
      }
      // On a placeholder the key is used up, so that an early press doesn't leave a list whose
      // items are still to come.
      if (item === undefined) return !isEmpty;
      // Answers false at an end without wrapping, which lets the arrow lead out.
      if (!isRepeat) return list.move(step);
      // A held key stops at the end instead of running out of the list.
      moveHeld(step);
      return true;
    },
  });

  // The hook has to stand first: behind another condition it would be skipped in some renders. The
  // list waits until something in it takes the focus, and asks again if it was empty in between.
  const wantsFocus = useFocusability() && focusOnAppear && !isEmpty && !isDesktopBrowser;
  useLayoutEffect(() => {
    if (wantsFocus) leaf.forceFocus();
  }, [wantsFocus, leaf]);
  return leaf;
}
