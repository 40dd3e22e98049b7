import { useContext, useEffect, useMemo, useRef, useState } from 'react';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import type { Sorting } from '../../model/catalog/sorting';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { SortRecordingsBy } from '../../model/recordings/recordingTypes';
import { PVREvent, RecordingsFilter } from '../../model/recordings/recordingTypes';
import { isMobile } from '../../platform/flags';
import { ContentLocation } from '../../playback/playerEvents';
import { getDefaultSorting } from '../../services/pvr/recordingRules';
import { dimensions } from '../../ui/foundation/dimensions';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useSafeAwait } from '../../ui/foundation/hooks/useSafeAwait';
import { useServiceListener } from '../../ui/foundation/mwHooks/useServiceListener';
import { ScreenCoveredContext } from '../../ui/foundation/navigation/useIsScreenFocused';
import { IconType } from '../../ui/kit/icon/IconType';
import { Spinner } from '../../ui/kit/Spinner';
import type { Selection } from '../../ui/kit/selectors/selection/Selection';
import { useDeleteSelectionMenu } from '../../ui/kit/selectors/selection/useDeleteSelectionMenu';
import { Collection } from '../browse/collection/Collection';
import { ListNotice } from '../browse/collection/ListNotice';
import { RecordingInfoContext } from '../browse/info/RecordingInfoContext';
import { askAboutDeletion } from './askAboutDeletion';
import { canDelete } from './canDelete';
import { deleteRecorded } from './deleteRecorded';
import { endPlans } from './endPlans';
import { filterRecordings } from './filterRecordings';
import { LibraryScreenGrosso } from './LibraryScreenGrosso';
import { LibraryScreenPiccolo } from './LibraryScreenPiccolo';
import { LibrarySection, mapLibrarySectionToRecordingStatus } from './LibrarySection';
import { mayTakeAway } from './mayTakeAway';
import { attempt } from './recording/attempt';
import { useEmptyNotice } from './useEmptyNotice';
import { useRecordingPress } from './useRecordingPress';
import { describeQuery, useRecordings } from './useRecordings';

const TAG = 'LibraryScreen';

const Form = isMobile ? LibraryScreenPiccolo : LibraryScreenGrosso;

interface Choice {
  readonly section: LibrarySection;
  readonly sorting?: Sorting<SortRecordingsBy>;
  readonly filter: RecordingsFilter;
}

const openSection = (section: LibrarySection): Choice => ({
  section,
  sorting: getDefaultSorting(mapLibrarySectionToRecordingStatus(section)),
  filter: RecordingsFilter.All,
});

/** The viewer's network recordings, those that are there and those that are planned. */
export function LibraryScreen() {
  const { t } = useTranslation();
  const [choice, setChoice] = useState(() => openSection(LibrarySection.Recorded));
  const { section, sorting, filter } = choice;
  const status = mapLibrarySectionToRecordingStatus(section);
  const loaded = useRecordings(choice);
  const recordings = useMemo(
    () => loaded.recordings.filter((recording) => filterRecordings(filter, recording)),
    [loaded.recordings, filter],
  );
  const isMissing = loaded.hasFailed && loaded.recordings.length === 0;
  const isEmpty = recordings.length === 0 && !loaded.hasMore;
  const [quota, setQuota] = useState(() => mw.pvr.getCachedPVRQuota());
  useServiceListener(PVREvent.PVRQuotaChanged, setQuota, () => mw.pvr);
  const [isDeleting, setIsDeleting] = useState(false);
  const safeAwait = useSafeAwait();
  const { onRecordingPress, popup } = useRecordingPress(status);

  // A page may hold few that pass the filter.
  const neededCount = useRef(1);
  const hiddenCount = loaded.recordings.length - recordings.length;
  const needRecordings = useFunction((count: number) => {
    neededCount.current = count;
    loaded.needItems(count + hiddenCount);
  });
  useEffect(() => {
    if (hiddenCount > 0) needRecordings(neededCount.current);
  }, [hiddenCount, needRecordings]);

  const refreshQuota = () =>
    void mw.pvr.getPVRQuota().catch((reason) => Log.warn(TAG, 'The quota stays as it was', reason));
  useChangeEffect(() => {
    // What has kept the list back did so with the quota.
    if (!isMissing) refreshQuota();
  }, [isMissing]);

  // Whoever comes back from a recording finds the list as it was; whoever has been elsewhere starts over.
  const left = useRef<'never' | 'forRecording' | 'forElsewhere'>('never');
  const isCovered = useContext(ScreenCoveredContext);
  const onScreenFocused = () => {
    refreshQuota();
    if (left.current === 'forElsewhere') {
      deletion.clear();
      setChoice(openSection(section));
    }
    if (left.current === 'forRecording') loaded.reload();
  };

  /** Of all pages, also those that were never loaded. */
  const getSelectedItems = async (selection: Selection<RecordingObject>) => {
    const all = await mw.pvr.getRecordings(describeQuery(choice));
    return selection.filterDeselectedItems(all.filter((recording) => filterRecordings(filter, recording)));
  };
  const deleteSelected = async (selected: readonly RecordingObject[]) => {
    if (!(await safeAwait(mayTakeAway()))) return;
    Log.debug(TAG, 'Deleting', selected.length, 'recordings');
    setIsDeleting(true);
    const remove = section === LibrarySection.Planned ? endPlans : deleteRecorded;
    if (await attempt(selected.length > 1 ? 'deleteSeveral' : 'delete', () => safeAwait<unknown>(remove(selected)))) {
      setChoice((latest) => ({ ...latest, filter: RecordingsFilter.All }));
    }
    loaded.reload();
    setIsDeleting(false);
  };
  const deletion = useDeleteSelectionMenu({
    items: recordings,
    hasMoreItems: loaded.hasMore,
    getSelectedItems: loaded.hasMore ? getSelectedItems : undefined,
    deleteSelected,
    canSelect: canDelete,
    getConfirmationText: (selected) => askAboutDeletion(selected, status),
  });

  const changeFilter = (next: RecordingsFilter) => {
    deletion.clear();
    setChoice({ ...choice, filter: next });
  };
  const emptyNotice = useEmptyNotice(filter, changeFilter);

  return (
    <RecordingInfoContext value={useMemo(() => ({ status, sortBy: sorting?.type }), [status, sorting?.type])}>
      <Form
        section={section}
        changeSection={useFunction((next: LibrarySection) => {
          deletion.close();
          const opened = openSection(next);
          if (next !== section) return setChoice(opened);
          // With another record of the same order the list would be empty until the answer.
          const isSameOrder =
            sorting?.type === opened.sorting?.type && sorting?.ascending === opened.sorting?.ascending;
          setChoice(isSameOrder ? { ...opened, sorting } : opened);
          loaded.reload();
        })}
        sorting={sorting}
        changeSorting={(next) => setChoice({ ...choice, sorting: next })}
        filter={filter}
        changeFilter={changeFilter}
        quota={quota}
        onScreenFocused={onScreenFocused}
        onScreenBlurred={() => {
          left.current = isCovered ? 'forRecording' : 'forElsewhere';
        }}
        isSelecting={deletion.selection !== undefined}
        closeSelection={deletion.close}
        isDeleting={isDeleting}
        selectionMenu={isDeleting ? <Spinner /> : !isMissing && deletion.selectionMenu}
        recordings={
          isMissing ? (
            <ListNotice
              testID="list_notice"
              icon={IconType.WarningCircle}
              title={t('catalogue.errors.notLoaded')}
              action={{ text: t('common.tryAgain'), testID: 'button_retry', onPress: loaded.reload }}
              takesFocus
            />
          ) : (
            <Collection
              // Another order is another list, which begins at its top.
              key={`${section} ${sorting?.type} ${sorting?.ascending} ${filter}`}
              items={recordings}
              emptyNotice={isEmpty ? emptyNotice : undefined}
              // Whatever the operator prefers elsewhere: here the series is looked for.
              showEpisodeTitle={false}
              hideProgress
              contentLocation={ContentLocation.PVR}
              selection={deletion.selection}
              onSelect={deletion.selectItem}
              onPress={onRecordingPress}
              inset={isMobile ? undefined : dimensions.margins.xxxLarge}
              onItemsNeeded={needRecordings}
            />
          )
        }
      />
      {deletion.confirmationPopup}
      {popup}
    </RecordingInfoContext>
  );
}
