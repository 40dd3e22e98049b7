import { useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { Swimlane } from '../../browse/data/Swimlane';
import { createPageRow } from '../rows/createPageRow';
import type { PageRow } from '../rows/PageRow';
import type { PageStack } from './PageStack';
import type { PageSwimlane } from './rowKinds';

/** What a press does. */
export interface StackHandlers {
  onMediaPress(media: MediaObject, swimlane: Swimlane): void;
}

const NO_SWIMLANES: readonly PageSwimlane[] = [];

/**
 * A page as rows that load, refresh and recover by themselves, from before it has come until the screen is gone:
 *
 *     const page = useStackedRows(stack, { onMediaPress });
 *     return (
 *       <PageContent page={page}>
 *         <Wall rows={page.rows} {...page.rowListeners} … />
 *       </PageContent>
 *     );
 *
 * `banners` are the components that belong above the rows. Rows of the screen's own may stand anywhere among these.
 */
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
    isSettled: hasItems || (status.kind !== 'fetching' && rows.length === 0),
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
