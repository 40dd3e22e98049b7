/*
 * Ties a page's stack to what keeps it current, and draws nothing itself. One keeper for each
 * stack hears of focus, app state and bookmarks, while the rows, read as an external store, feed
 * the refusal log and the automatic refresh. Moves of the focus and the mouse go straight from the
 * stack to the timers, without a render.
 */
import { useEffect, useMemo, useSyncExternalStore } from 'react';
import type { Component } from '../../../cms/Page';
import { mw } from '../../../core/mw';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { useAppState } from '../../../ui/foundation/hooks/useAppState';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import type { PageStack, RowPlace } from '../stack/PageStack';
import { offerFullLists } from '../swimlanes/offerFullLists';
import { useFullListFinder } from '../swimlanes/useFullListFinder';
import { StackKeeper } from './StackKeeper';
import { useSwimlaneAutoRefresh } from './useSwimlaneAutoRefresh';

/** All that a page can do without until its first row is there. */
export function PageUpdates({ stack }: { readonly stack: PageStack }) {
  const keeper = useMemo(() => new StackKeeper(stack), [stack]);
  // `start` answers its own cleanup, which React runs when the keeper changes or the page goes.
  useEffect(() => keeper.start(), [keeper]);
  // Both hooks stand in an array because `&&` between them would skip the second, and hooks must
  // run in the same order at every render.
  const isInSight = [useIsScreenFocused().isScreenFocused, useAppState() === 'active'].every(Boolean);
  useEffect(() => keeper.setInSight(isInSight), [keeper, isInSight]);
  useEventListener(CatalogEvent.BookmarkUpdated, keeper.showBookmark, mw.catalog);

  const findFullList = useFullListFinder();
  useEffect(() => offerFullLists(stack, findFullList), [stack, findFullList]);

  const rows = useSyncExternalStore(stack.onChange, () => stack.rows);
  useEffect(() => keeper.logRefusals(rows), [keeper, rows]);
  // Keeps the list's identity until the rows change, so that other renders don't pass for a new
  // set of rows.
  const components = useMemo(() => rows.map(({ component }) => component), [rows]);
  useRowRefresh(stack, components);
  return null;
}

/** Has the rows loaded anew when their time has come, except under the viewer's hands. */
function useRowRefresh(stack: PageStack, components: readonly Component[]): void {
  const { setFocusedSwimlane, setHoveredSwimlaneIndex } = useSwimlaneAutoRefresh(stack.options.tag, components);

  useEffect(() => {
    let hoveredRow = 0;
    const findIndex = ({ rowId }: RowPlace) => {
      const index = stack.rows.findIndex(({ loader }) => loader.swimlane.id === rowId);
      // A place outside the rows becomes undefined, as -1 would pass for the number of a row.
      return index < 0 ? undefined : index;
    };
    const report = () => {
      const { focused, hovered } = stack;
      setFocusedSwimlane({ focusedRowIndex: findIndex(focused), focusedElementIndex: focused.index });
      const row = findIndex(hovered);
      // When the mouse leaves, the last known row is reported as left. After row 2 that is
      // `(false, 2)`, which the idle timer accepts because 2 is the row it holds as hovered.
      hoveredRow = row ?? hoveredRow;
      setHoveredSwimlaneIndex(row !== undefined, hoveredRow);
    };
    // Reports the present place first, since `onMove` is only given the function afterwards.
    report();
    return stack.onMove(report);
  }, [stack, setFocusedSwimlane, setHoveredSwimlaneIndex]);
}
