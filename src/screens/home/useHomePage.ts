import { useEffect, useLayoutEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import { defaultHomePageLink } from '../../cms/Menu';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { ContentQueryFlags } from '../../model/catalog/ContentFilter';
import { isBigScreen } from '../../platform/flags';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { useSwimlaneAutoRefresh } from '../pages/refresh/useSwimlaneAutoRefresh';
import type { PagoraComponentStackOptions } from '../pages/stack/usePagoraComponentStack';
import { usePagoraComponentStack } from '../pages/stack/usePagoraComponentStack';
import { isSwimlaneComponent } from './componentRows';
import { fetchHomePage } from './fetchHomePage';
import { PageStack } from './PageStack';

const TAG = 'HomeScreen';

const HOME_PAGE: PagoraComponentStackOptions = {
  tag: TAG,
  link: defaultHomePageLink,
  fetchPage: fetchHomePage,
  // Only a big screen tells about the focused item.
  getContentQueryFlags: () => (isBigScreen ? ContentQueryFlags.ShortSynopsis : ContentQueryFlags.None),
};

/** The home page as rows that load, refresh and recover by themselves, with the stable listeners for their form. */
export function useHomePage() {
  const { fetching, error, components, grid, contentQueryFlags, refetch } = usePagoraComponentStack(HOME_PAGE);
  const rows = useMemo(() => (grid ? [grid] : components).filter(isSwimlaneComponent), [components, grid]);
  const stack = useLazyValue(() => new PageStack(refetch));
  const status = useSyncExternalStore(stack.onChange, stack.getStatus);

  // Before the frame is painted: the first row's request is on the path of the start.
  useLayoutEffect(() => {
    if (fetching) return;
    if (error) stack.showFailure(error);
    else stack.showRows(rows, contentQueryFlags);
    return () => stack.stop();
  }, [stack, fetching, error, rows, contentQueryFlags]);

  // The page and its content come in the viewer's language.
  useChangeEffect(stack.restart, [useTranslation().language]);

  useEventListener(CatalogEvent.BookmarkUpdated, stack.showBookmark, mw.catalog);

  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => stack.setInSight(isScreenFocused), [stack, isScreenFocused]);

  const { setFocusedSwimlane, setHoveredSwimlaneIndex } = useSwimlaneAutoRefresh(TAG, rows);
  const hoveredRow = useRef(0);
  const onFocusMove = useFunction((swimlaneId?: string, index?: number) =>
    setFocusedSwimlane({ focusedRowIndex: stack.findRowIndex(swimlaneId), focusedElementIndex: index }),
  );
  const onHover = useFunction((swimlaneId?: string) => {
    const row = stack.findRowIndex(swimlaneId);
    hoveredRow.current = row ?? hoveredRow.current;
    setHoveredSwimlaneIndex(row !== undefined, hoveredRow.current);
  });

  return { status, restart: stack.restart, onItemsNeeded: stack.needItems, onFocusMove, onHover };
}
