import { useState } from 'react';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { FilterSelect } from '../../ui/kit/selectors/filter/FilterSelect';
import { createRecordingsFilterOptions } from '../../ui/kit/selectors/filter/filterOptions';
import { ZorvanTabSelector } from '../../ui/kit/selectors/tabs/ZorvanTabSelector';
import { useDownloadsSection } from './downloads/useDownloadsSection';
import { LibraryFramePiccolo } from './LibraryFramePiccolo';
import { LibrarySection } from './LibrarySection';
import type { LibraryView } from './libraryView';
import { QuotaBar } from './QuotaBar';
import { RecordingsSortOrderSelect } from './RecordingsSortOrderSelect';

const { margins, screen } = dimensions;

const styles = createStyles({
  top: { paddingHorizontal: screen.container.paddingHorizontal },
  quota: { marginTop: margins.large },
  pickers: { flexDirection: 'row', justifyContent: 'space-between', marginVertical: margins.medium },
});

export function LibraryScreenPiccolo({ section, changeSection, ...view }: LibraryView) {
  const { t } = useTranslation();
  const [filterOptions] = useState(createRecordingsFilterOptions);
  const [areDownloadsShown, setDownloadsShown] = useState(false);
  const downloads = useDownloadsSection(areDownloadsShown);
  const tabOf = (label: string, next?: LibrarySection) => ({
    label,
    onPress() {
      (areDownloadsShown ? downloads : view).closeSelection();
      setDownloadsShown(next === undefined);
      if (next !== undefined) changeSection(next);
    },
  });
  const tabs = [
    tabOf(t('recordings.recorded'), LibrarySection.Recorded),
    tabOf(t('recordings.planned'), LibrarySection.Planned),
    ...(mw.downloadManager.isAvailable ? [tabOf(t('download.downloadSection'))] : []),
  ];
  return (
    <LibraryFramePiccolo
      {...view}
      {...(areDownloadsShown && downloads)}
      testID="screen_library"
      title={t(areDownloadsShown ? 'download.downloadSection' : 'common.library')}
      tabs={<ZorvanTabSelector items={tabs} />}
    >
      {!areDownloadsShown && (
        <View style={styles.top}>
          <QuotaBar quota={view.quota} style={styles.quota} />
          <View style={styles.pickers}>
            <RecordingsSortOrderSelect
              label={t('sorting.sortBy')}
              librarySection={section}
              currentSortOrder={view.sorting}
              onSortOrderSelected={view.changeSorting}
            />
            <FilterSelect
              label={t('filter.show')}
              filterOptions={filterOptions}
              currentFilter={view.filter}
              onFilterSelected={view.changeFilter}
            />
          </View>
        </View>
      )}
      {areDownloadsShown ? downloads.content : view.recordings}
      {downloads.popups}
    </LibraryFramePiccolo>
  );
}
