import { useState } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { isTablet } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { FilterSelect } from '../../ui/kit/selectors/filter/FilterSelect';
import { createRecordingsFilterOptions } from '../../ui/kit/selectors/filter/filterOptions';
import { DoubleBackground } from '../../ui/kit/selectors/tabs/DoubleBackground';
import { ZorvanTabSelector } from '../../ui/kit/selectors/tabs/ZorvanTabSelector';
import { LibrarySection } from './LibrarySection';
import type { LibraryView } from './libraryView';
import { QuotaBar } from './QuotaBar';
import { RecordingsSortOrderSelect } from './RecordingsSortOrderSelect';

const { margins, screen } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ libraryScreen, doubleBackground }) =>
  createStyles({
    page: { backgroundColor: libraryScreen.background },
    header: { backgroundColor: doubleBackground.top },
    body: { flex: 1 },
    top: { paddingHorizontal: screen.container.paddingHorizontal },
    quota: { marginTop: margins.large },
    pickers: { flexDirection: 'row', justifyContent: 'space-between', marginVertical: margins.medium },
  }),
);

export function LibraryScreenPiccolo({ section, changeSection, isSelecting, closeSelection, ...view }: LibraryView) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [filterOptions] = useState(createRecordingsFilterOptions);
  const tabs = [
    { label: t('recordings.recorded'), onPress: () => changeSection(LibrarySection.Recorded) },
    { label: t('recordings.planned'), onPress: () => changeSection(LibrarySection.Planned) },
  ];
  return (
    <ZorvanScreenContainer
      testID="screen_library"
      style={styles.page}
      menuState={STBMenuState.Above}
      showOperatorLogo={isTablet}
      mobileHeaderProps={{
        title: isSelecting ? '' : t('common.library'),
        rightContent: view.selectionMenu,
        style: styles.header,
      }}
      onBackButtonPressed={() => {
        if (isSelecting) closeSelection();
        return isSelecting;
      }}
      onScreenFocused={view.onScreenFocused}
      onScreenBlurred={view.onScreenBlurred}
    >
      <DoubleBackground
        overlap={Math.trunc(screen.header.height / 2)}
        bottomStyle={styles.body}
        bottomChild={
          <>
            <View style={styles.top}>
              <ZorvanTabSelector items={tabs} />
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
            {view.recordings}
          </>
        }
      />
    </ZorvanScreenContainer>
  );
}
