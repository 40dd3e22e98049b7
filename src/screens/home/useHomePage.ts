import { useEffect, useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import type { FocusedSwimlaneIndexes } from '../pages/refresh/SwimlaneIdleTimer';
import type { SwimlaneAutoRefresh } from '../pages/refresh/useSwimlaneAutoRefresh';
import { takeHomePage } from './HomePage';

/** The home page as rows that load, refresh and recover by themselves, with the stable listeners for their form. */
export function useHomePage() {
  const page = useLazyValue(takeHomePage);
  const { stack } = page;
  const status = useSyncExternalStore(stack.onChange, stack.getStatus);

  // Before the frame is painted: the first row's request is on the path of the start.
  useLayoutEffect(() => {
    page.start();
    return () => page.stop();
  }, [page]);

  // The page and its content come in the viewer's language.
  useChangeEffect(stack.restart, [useTranslation().language]);

  useEventListener(CatalogEvent.BookmarkUpdated, stack.showBookmark, mw.catalog);

  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => stack.setInSight(isScreenFocused), [stack, isScreenFocused]);

  const rowRefresh = useRef<SwimlaneAutoRefresh>(undefined);
  const focus = useRef<FocusedSwimlaneIndexes>({});
  const hover = useRef({ isHovered: false, row: 0 });
  const reportFocus = () => rowRefresh.current?.setFocusedSwimlane(focus.current);
  const reportHover = () => rowRefresh.current?.setHoveredSwimlaneIndex(hover.current.isHovered, hover.current.row);
  const onFocusMove = useFunction((swimlaneId?: string, index?: number) => {
    focus.current = { focusedRowIndex: stack.findRowIndex(swimlaneId), focusedElementIndex: index };
    reportFocus();
  });
  const onHover = useFunction((swimlaneId?: string) => {
    const row = stack.findRowIndex(swimlaneId);
    hover.current = { isHovered: row !== undefined, row: row ?? hover.current.row };
    reportHover();
  });
  const onRefreshReady = useFunction((refresh: SwimlaneAutoRefresh) => {
    rowRefresh.current = refresh;
    reportFocus();
    reportHover();
  });

  return {
    status,
    banners: page.banners,
    restart: stack.restart,
    rowRefresh: { components: page.components, onReady: onRefreshReady },
    rowListeners: { onItemsNeeded: stack.needItems, onFocusMove, onHover },
  };
}
