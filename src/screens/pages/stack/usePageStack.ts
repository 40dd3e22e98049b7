import { useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import type { MenuLink } from '../../../cms/Menu';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyMemo } from '../../../ui/foundation/hooks/useLazyMemo';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { Swimlane } from '../../browse/data/Swimlane';
import { createPageRow } from '../rows/createPageRow';
import type { PageRow } from '../rows/PageRow';
import { PageStack } from './PageStack';
import type { PageSwimlane } from './rowKinds';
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

const NO_SWIMLANES: readonly PageSwimlane[] = [];

/**
 * The page behind a link, as rows that load, refresh and recover by themselves:
 *
 *     const page = usePageStack({ tag: 'SportScreen', link, drawsGrids: true, onMediaPress });
 *     if (page.status.kind === 'grid') return <MediaGrid component={page.status.component} … />;
 *     return (
 *       <PageContent page={page}>
 *         <Wall rows={page.rows} {...page.rowListeners} … />
 *       </PageContent>
 *     );
 *
 * `banners` are the components that belong above the rows. Rows of the screen's own may stand anywhere among these.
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
  const rows = usePageRows(status.kind === 'rows' ? status.swimlanes : NO_SWIMLANES, handlers);

  // Before the frame is painted: the first row's request is on the path of the start.
  useLayoutEffect(() => {
    stack.start();
    return () => stack.stop();
  }, [stack]);

  // The page and its content come in the viewer's language.
  useChangeEffect(stack.restart, [useTranslation().language]);

  const hasItems = rows.some(({ items }) => items.length > 0);
  return {
    stack,
    status,
    rows,
    hasItems,
    /** The viewer has the first items, or knows that there are none. */
    isSettled: hasItems || status.kind === 'empty' || status.kind === 'failed',
    banners: stack.banners,
    restart: stack.restart,
    rowListeners: { onItemsNeeded: stack.needItems, onFocusMove: stack.setFocused, onHover: stack.setHovered },
  };
}

export type StackedRows = ReturnType<typeof useStackedRows>;

/** One whose swimlane stays is the same record as before. */
function usePageRows(swimlanes: readonly PageSwimlane[], handlers: StackHandlers): readonly PageRow[] {
  const navigation = useNavigation();
  const onMediaPress = useFunction(handlers.onMediaPress);
  const known = useLazyValue(() => new WeakMap<PageSwimlane, PageRow>());
  return useMemo(
    () =>
      swimlanes.map((swimlane) => {
        const row = known.get(swimlane) ?? createPageRow(swimlane, { navigation, onMediaPress });
        known.set(swimlane, row);
        return row;
      }),
    [known, swimlanes, navigation, onMediaPress],
  );
}
