import { useState } from 'react';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { IconType } from '../../ui/kit/icon/IconType';
import { FilterSelect } from '../../ui/kit/selectors/filter/FilterSelect';
import { createRecordingsFilterOptions } from '../../ui/kit/selectors/filter/filterOptions';
import { LibraryFrameGrosso } from './LibraryFrameGrosso';
import { LibrarySection } from './LibrarySection';
import type { LibraryView } from './libraryView';
import { QuotaBar } from './QuotaBar';
import { RecordingsSortOrderSelect } from './RecordingsSortOrderSelect';

const styles = createStyles({ filter: { marginStart: dimensions.margins.large } });

export function LibraryScreenGrosso({ section, changeSection, ...view }: LibraryView) {
  const { t } = useTranslation();
  const [filterOptions] = useState(() =>
    mw.configuration.recordingsByNameAndExpiry ? [] : createRecordingsFilterOptions(),
  );
  const item = (itemSection: LibrarySection, icon: IconType, label: string) => ({
    id: LibrarySection[itemSection],
    icon,
    label,
    onPress: () => changeSection(itemSection),
  });
  return (
    <LibraryFrameGrosso
      {...view}
      testID="screen_library"
      title={t('common.library')}
      sections={[
        item(LibrarySection.Recorded, IconType.RecordDot, t('recordings.recorded')),
        item(LibrarySection.Planned, IconType.ChannelsList, t('recordings.planned')),
      ]}
      section={LibrarySection[section]}
      hasHeadline
      summary={<QuotaBar quota={view.quota} />}
      pickers={
        <>
          <RecordingsSortOrderSelect
            librarySection={section}
            currentSortOrder={view.sorting}
            onSortOrderSelected={view.changeSorting}
            focusPriority={2}
          />
          <FilterSelect
            label={t('filter.show')}
            filterOptions={filterOptions}
            currentFilter={view.filter}
            onFilterSelected={view.changeFilter}
            focusPriority={1}
            style={styles.filter}
          />
        </>
      }
    >
      {view.recordings}
    </LibraryFrameGrosso>
  );
}
