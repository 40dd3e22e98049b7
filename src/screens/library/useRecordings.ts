import { useEffect } from 'react';
import { mw } from '../../core/mw';
import type { Pages } from '../../core/pages';
import { defaultPageSize } from '../../core/pages';
import type { Sorting } from '../../model/catalog/sorting';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { SortRecordingsBy } from '../../model/recordings/recordingTypes';
import { PVREvent, RecordingStatus } from '../../model/recordings/recordingTypes';
import { useForceUpdate } from '../../ui/foundation/hooks/useForceUpdate';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyMemo } from '../../ui/foundation/hooks/useLazyMemo';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { SwimlaneLoader } from '../browse/data/SwimlaneLoader';
import type { LibrarySection } from './LibrarySection';
import { getListedStatuses, mapLibrarySectionToRecordingStatus } from './LibrarySection';

export interface RecordingsOrder {
  readonly section: LibrarySection;
  readonly sorting?: Sorting<SortRecordingsBy>;
}

/** What is asked of the recording service for a section, but for the page. */
export function describeQuery({ section, sorting }: RecordingsOrder) {
  const status = mapLibrarySectionToRecordingStatus(section);
  return {
    status: getListedStatuses(status),
    sortBy: sorting,
    fetchEmptySeries: status === RecordingStatus.Scheduled,
  };
}

/** As many as are held come at once, so that what is gone doesn't stay for as long as all pages above it take. */
async function* readPages(order: RecordingsOrder, heldCount: number): Pages<RecordingObject> {
  let limit = Math.max(defaultPageSize, heldCount);
  for (let offset = 0; ; ) {
    const page = await mw.pvr.getRecordings({ ...describeQuery(order), offset, limit });
    // The back office may have a limit of its own, and then more follow.
    if (page.length < defaultPageSize) return page;
    yield page;
    offset += page.length;
    limit = defaultPageSize;
  }
}

/**
 * The recordings of a section, as far as the viewer has gone. While they are read anew, because some have changed or the
 * viewer comes back, those that were there stay, and with them the place of the focus.
 */
export function useRecordings({ section, sorting }: RecordingsOrder) {
  const { forceUpdate } = useForceUpdate();
  const content = {
    tag: 'library',
    dataFetcherFactory: () => readPages({ section, sorting }, loader.swimlane.items.length),
    getKey: ({ id }: RecordingObject) => id,
  };
  const loader: SwimlaneLoader<RecordingObject> = useLazyMemo(
    () =>
      new SwimlaneLoader<RecordingObject>(
        { id: 'library', title: '', itemType: SwimlaneItemType.Default, items: [], isOnNow: false },
        content,
        forceUpdate,
      ),
    [section, sorting],
  );
  useEffect(() => {
    loader.need(1);
    return () => loader.dispose();
  }, [loader]);

  const reload = useFunction(() => loader.replace(content));
  useServiceListener(PVREvent.PVRRecordingsChanged, reload, () => mw.pvr);
  return {
    recordings: loader.swimlane.items,
    /** Also after a failure, because that is followed by another attempt. */
    hasMore: !loader.isComplete,
    /** The last attempt failed, and the next one comes by itself. */
    hasFailed: loader.error !== undefined,
    needItems: useFunction((count: number) => loader.need(count)),
    reload,
  };
}
