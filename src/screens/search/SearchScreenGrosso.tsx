import { useRef, useState } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { IconType } from '../../ui/kit/icon/IconType';
import type { WallHandle } from '../../ui/kit/rows/Wall';
import { SearchFilterSelectGrosso } from '../../ui/kit/selectors/filter/SearchFilterSelectGrosso';
import { FocusableTextInput } from '../../ui/kit/textInput/FocusableTextInput';
import type { TextInputHandle } from '../../ui/kit/textInput/textInputProps';
import { useBrowseTheme } from '../browse/browseTheme';
import { NowContext, useBeat } from '../browse/now';
import { SearchHistory } from './SearchHistory';
import { SearchNotice } from './SearchNotice';
import { hasRows, SearchRows } from './SearchRows';
import { LONGEST_PHRASE, useOnStackLeft, useSearchSession } from './useSearchSession';

const { buttons, inputs, mainMenu, margins, screen } = dimensions;

/** The field, the history below it, and the space around them. */
const HEAD_HEIGHT = mainMenu.height + inputs.height + buttons.standard + 3 * margins.large;

const styles = createStyles({
  page: { paddingTop: mainMenu.height, paddingHorizontal: 0 },
  head: { height: HEAD_HEIGHT - mainMenu.height, marginHorizontal: screen.container.paddingHorizontal },
  line: { flexDirection: 'row', alignItems: 'center' },
  field: { width: inputs.width.search },
  filter: { marginStart: margins.large },
});

export function SearchScreenGrosso() {
  const { t } = useTranslation();
  const theme = useBrowseTheme();
  const nowMs = useBeat();
  const { width, height } = useScreenInfo().size;
  const session = useSearchSession();
  const [isChoosingFilter, setIsChoosingFilter] = useState(false);
  /** Whoever comes anew comes to type. */
  const [editsOnFocus, setEditsOnFocus] = useState(false);
  const field = useRef<TextInputHandle>(null);
  const wall = useRef<WallHandle>(null);
  useOnStackLeft(() => {
    session.clear();
    setEditsOnFocus(true);
  });
  const hasResults = hasRows(session.state);
  const backToField = () => Boolean(wall.current?.hasFocus && field.current?.forceFocus?.().success);

  return (
    <ZorvanScreenContainer
      testID="screen_search"
      menuState={STBMenuState.Above}
      style={styles.page}
      showOperatorLogo
      onBackButtonPressed={backToField}
    >
      <NowContext value={nowMs}>
        <div style={{ ...theme, height: '100%' }}>
          <FocusParent debugName="Search" enterStrategy="byPriority" rememberLastFocused style={defaultStyles.flex1}>
            <FocusParent debugName="Search.head" enterStrategy="byPriority" focusPriority={1} style={styles.head}>
              <View testID="search_input_container" style={styles.line}>
                <View style={styles.field}>
                  <FocusableTextInput
                    ref={field}
                    testID="input_search"
                    type="search"
                    searchIcon
                    focusPriority={1}
                    placeholder={t('search.searchPrompt')}
                    maxLength={LONGEST_PHRASE}
                    changeTextEventEmitter={session.field}
                    enterEditModeOnFocus={editsOnFocus}
                    onInput={() => setEditsOnFocus(false)}
                    onChangeText={session.type}
                    onSubmitEditing={session.remember}
                    onBlur={() => session.remember(session.phrase)}
                  />
                </View>
                {session.filter && (
                  <ZorvanButton
                    testID="button_filter"
                    theme={ZorvanButtonTheme.Icon}
                    icon={{ type: IconType.FiltersSearch }}
                    text={t('filter.filter')}
                    style={styles.filter}
                    onPress={() => setIsChoosingFilter(true)}
                  />
                )}
              </View>
              <SearchHistory {...session} />
            </FocusParent>
            <FocusParent debugName="Search.results" focusPriority={2} rememberLastFocused style={defaultStyles.flex1}>
              {hasResults && <SearchRows ref={wall} session={session} width={width} height={height - HEAD_HEIGHT} />}
              <SearchNotice {...session} hasResults={hasResults} />
            </FocusParent>
          </FocusParent>
        </div>
      </NowContext>
      <SearchFilterSelectGrosso
        modalVisible={isChoosingFilter}
        searchField={session.filter}
        onModalClosed={() => setIsChoosingFilter(false)}
        onModalApply={(filter) => {
          setIsChoosingFilter(false);
          session.chooseFilter(filter);
        }}
      />
    </ZorvanScreenContainer>
  );
}
