import { useEffect, useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import type { MenuLink } from '../../../cms/Menu';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { MediaObject } from '../../../model/media/MediaObject';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyMemo } from '../../../ui/foundation/hooks/useLazyMemo';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import type { Swimlane } from '../../browse/data/Swimlane';
import { useMediaRows } from '../../browse/tiles/useMediaRows';
import type { FocusedSwimlaneIndexes } from '../refresh/SwimlaneIdleTimer';
import type { SwimlaneAutoRefresh } from '../refresh/useSwimlaneAutoRefresh';
import { PageStack } from './PageStack';
import type { StackRules } from './stackData';

/** What a press does. */
export interface StackHandlers {
  onMediaPress(media: MediaObject, swimlane: Swimlane): void;
}

export interface PageOptions extends StackRules, StackHandlers {
  readonly tag: string;
  /** Another slug is another page. Without a link the page stays in the state "fetching". */
  readonly link?: MenuLink;
}

const NO_SWIMLANES: readonly Swimlane[] = [];

/**
 * The page behind a link, as rows that load, refresh and recover by themselves:
 *
 *     const page = usePageStack({ tag: 'VodCategoryScreen', link, drawsGrids: true, onMediaPress });
 *     if (page.status.kind === 'grid') return <MediaGrid component={page.status.component} />;
 *     if (page.status.kind !== 'rows') return <PageNotice status={page.status} onRetry={page.restart} />;
 *     return <Wall rows={page.rows} {...page.rowListeners} … />;
 *
 * `banners` are the components that belong above the rows. `<RowRefresh {...page.rowRefresh} />` beside the rows has
 * them refreshed by the clock; it is not urgent, so it comes in a chunk of its own.
 */
export function usePageStack({ tag, link, onMediaPress, ...rules }: PageOptions) {
  const stack = useLazyMemo(
    () =>
      new PageStack({
        ...rules,
        tag,
        slug: link?.slug ?? '',
        fetchPage: () => (link ? mw.cms.getPage(link) : new Promise(() => {})),
      }),
    [link?.slug],
  );
  return useStackedRows(stack, { onMediaPress });
}

/** The same for a page that may have been asked for ahead of its screen. */
export function useStackedRows(stack: PageStack, handlers: StackHandlers) {
  const status = useSyncExternalStore(stack.onChange, stack.getStatus);
  const onMediaPress = useFunction(handlers.onMediaPress);
  const rows = useMediaRows(status.kind === 'rows' ? status.swimlanes : NO_SWIMLANES, onMediaPress);

  // Before the frame is painted: the first row's request is on the path of the start.
  useLayoutEffect(() => {
    stack.start();
    return () => stack.stop();
  }, [stack]);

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
    rows,
    hasItems: rows.some(({ items }) => items.length > 0),
    banners: stack.banners,
    restart: stack.restart,
    rowRefresh: { components: stack.components, onReady: onRefreshReady },
    rowListeners: { onItemsNeeded: stack.needItems, onFocusMove, onHover },
  };
}

export type StackedRows = ReturnType<typeof useStackedRows>;
