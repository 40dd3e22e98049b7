import { useState } from 'react';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { SideMenuState } from '../../ui/foundation/navigation/SideMenuState';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { useFocusParent } from '../../ui/kit/focus/useFocusParent';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { defaultSideMenuFocusPriority, WithSideMenu } from '../../ui/kit/menus/WithSideMenu';
import { FilterSelect } from '../../ui/kit/selectors/filter/FilterSelect';
import { createRecordingsFilterOptions } from '../../ui/kit/selectors/filter/filterOptions';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { LibrarySection } from './LibrarySection';
import type { LibraryView } from './libraryView';
import { QuotaBar } from './QuotaBar';
import { RecordingsSortOrderSelect } from './RecordingsSortOrderSelect';
import { useSelectionFocus } from './useSelectionFocus';

const { margins, mainMenu, screen, icon } = dimensions;

/** The focus begins in the recordings: an open menu would push the last of them out of sight. */
const CONTENT_PRIORITY = defaultSideMenuFocusPriority + 1;

const stylesUpdater = new LaterStylesUpdater(({ libraryScreen }) =>
  createStyles({
    page: {
      // The side menu and the content beside it bring the rest of their margins along.
      paddingTop: mainMenu.height + margins.large - screen.container.paddingTop,
      paddingStart: screen.container.paddingHorizontal - margins.xxxLarge,
      backgroundColor: libraryScreen.background,
    },
    title: { flexDirection: 'row', alignItems: 'center', marginBottom: margins.medium },
    titleText: { color: libraryScreen.title },
    pickers: { flexDirection: 'row', alignItems: 'center', marginTop: margins.large, marginBottom: margins.xLarge },
    filter: { marginStart: margins.large },
    selectionMenu: { marginStart: 'auto' },
    // The recordings have margins of their own, into which the ring around a focused one reaches.
    recordings: { flex: 1, marginHorizontal: -margins.xxxLarge },
  }),
);

export function LibraryScreenGrosso({ section, changeSection, isSelecting, closeSelection, ...view }: LibraryView) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [filterOptions] = useState(() =>
    mw.configuration.recordingsByNameAndExpiry ? [] : createRecordingsFilterOptions(),
  );
  const [menuState, setMenuState] = useState(SideMenuState.Collapsed);
  const [onSideMenuReady, focusSideMenu] = useFocusParent();
  const isInContent = menuState === SideMenuState.Collapsed;
  const { isDeleting } = view;
  const { onMenuReady, onRecordingsReady } = useSelectionFocus({ isSelecting, isDeleting, isAway: !isInContent });

  const goBack = () => {
    if (isSelecting) closeSelection();
    else if (isInContent) focusSideMenu();
    else return false;
    return true;
  };
  const item = (itemSection: LibrarySection, leftIcon: IconType, label: string) => ({
    id: LibrarySection[itemSection],
    leftIcon,
    label,
    rightIcon: IconType.ArrowRight,
    selected: itemSection === section,
    onPress: () => changeSection(itemSection),
  });
  const items = [
    item(LibrarySection.Recorded, IconType.RecordDot, t('recordings.recorded')),
    item(LibrarySection.Planned, IconType.ChannelsList, t('recordings.planned')),
  ];

  return (
    <ZorvanScreenContainer
      testID="screen_library"
      style={styles.page}
      menuState={STBMenuState.Above}
      showOperatorLogo
      onBackButtonPressed={goBack}
      onScreenFocused={view.onScreenFocused}
      onScreenBlurred={view.onScreenBlurred}
    >
      <WithSideMenu
        title={t('common.library')}
        items={items}
        rememberLastFocused={false}
        contentFocusPriority={CONTENT_PRIORITY}
        onSideMenuFocusParentReady={onSideMenuReady}
        onMenuStateChange={setMenuState}
      >
        <View style={styles.title}>
          {/* The other section lies there. */}
          {isInContent && <Icon type={IconType.ArrowLeft} size={icon.xxsmall} />}
          <ZorvanText role="heading" aria-level={1} textType={TextType.SideMenuHeadline} style={styles.titleText}>
            {items[section]?.label}
          </ZorvanText>
        </View>
        <QuotaBar quota={view.quota} />
        <FocusParent debugName="Library.pickers" enterStrategy="byPriority" rememberLastFocused style={styles.pickers}>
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
          <FocusParent debugName="Library.selectionMenu" onReady={onMenuReady} style={styles.selectionMenu}>
            {view.selectionMenu}
          </FocusParent>
        </FocusParent>
        <FocusParent
          debugName="Library.recordings"
          onReady={onRecordingsReady}
          focusPriority={CONTENT_PRIORITY}
          style={styles.recordings}
        >
          {view.recordings}
        </FocusParent>
      </WithSideMenu>
    </ZorvanScreenContainer>
  );
}
