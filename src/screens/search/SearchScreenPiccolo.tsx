import type { RefObject } from 'react';
import { useEffect, useRef, useState } from 'react';
import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { useTranslation } from '../../i18n/useTranslation';
import { SearchFilterKey } from '../../model/catalog/search';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../ui/kit/icon/IconType';
import { ModalSelect } from '../../ui/kit/modal/selection/ModalSelect';
import { SearchFilterOptionsKeys } from '../../ui/kit/selectors/filter/searchFilterOptions';
import { FocusableTextInput } from '../../ui/kit/textInput/FocusableTextInput';
import type { TextInputHandle } from '../../ui/kit/textInput/textInputProps';
import { useBrowseTheme } from '../browse/browseTheme';
import type { Swimlane } from '../browse/data/Swimlane';
import { NowContext, useBeat } from '../browse/now';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import { SearchHistory } from './SearchHistory';
import { SearchTabs } from './SearchTabs';
import { LONGEST_PHRASE, useOnStackLeft, useSearchSession } from './useSearchSession';

const { margins, screen } = dimensions;

const styles = createStyles({
  head: { paddingHorizontal: screen.container.paddingHorizontal },
  line: { flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1 },
  filter: { marginStart: margins.medium },
});

export function SearchScreenPiccolo() {
  const { t } = useTranslation();
  const theme = useBrowseTheme();
  const nowMs = useBeat();
  const session = useSearchSession();
  const { onMediaPress, popup } = useMediaPress();
  const [isChoosingFilter, setIsChoosingFilter] = useState(false);
  const field = useRef<TextInputHandle>(null);
  useKeyboardAtArrival(field);
  const { state, phrase, filter } = session;
  const hasSearched = state.lists !== undefined || state.pending.size > 0 || state.failed.size > 0;
  const onPress = useFunction((media: MediaObject, swimlane: Swimlane) => {
    boProxy.reporter.notifyUIEvent(UIEvent.SearchResultPressed, media);
    // A channel shows its picture at once.
    void onMediaPress(media, isChannel(media) ? { ...swimlane, isPlayedDirectly: true } : swimlane);
  });

  return (
    <ZorvanScreenContainer testID="screen_search" mobileHeaderProps={{ title: t('search.search') }}>
      <NowContext value={nowMs}>
        <div style={{ ...theme, display: 'flex', flexDirection: 'column', flex: 1, minHeight: 0 }}>
          <View style={styles.head}>
            <View testID="search_input_container" style={styles.line}>
              <View style={styles.field}>
                <FocusableTextInput
                  ref={field}
                  testID="input_search"
                  type="search"
                  placeholder={t('search.searchPrompt')}
                  maxLength={LONGEST_PHRASE}
                  changeTextEventEmitter={session.field}
                  displayMobileBackButton
                  clearIcon
                  clearIconAction={session.clear}
                  onChangeText={session.type}
                  onSubmitEditing={session.remember}
                  onBlur={() => session.remember(phrase)}
                />
              </View>
              {filter && (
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
            {/* It would push the results away from under the finger that ends the typing. */}
            {!hasSearched && <SearchHistory {...session} />}
          </View>
          {hasSearched && <SearchTabs session={session} onPress={onPress} />}
        </div>
      </NowContext>
      {isChoosingFilter && (
        <ModalSelect
          title={t('filter.filter')}
          options={Object.values(SearchFilterKey).map((key) => ({
            key,
            value: key,
            label: t(SearchFilterOptionsKeys[key]),
          }))}
          value={filter}
          selectedOptionIcon={IconType.Check}
          onChange={(chosen) => {
            setIsChoosingFilter(false);
            session.chooseFilter(chosen);
          }}
          onClose={() => setIsChoosingFilter(false)}
        />
      )}
      {popup}
    </ZorvanScreenContainer>
  );
}

/** Whoever comes by the menu wants to type. Who comes back from a result wants to look at the others. */
function useKeyboardAtArrival(field: RefObject<TextInputHandle | null>): void {
  const { isScreenFocused } = useIsScreenFocused();
  const isExpected = useRef(true);
  useOnStackLeft(() => {
    isExpected.current = true;
  });
  useEffect(() => {
    if (!isScreenFocused || !isExpected.current) return;
    isExpected.current = false;
    field.current?.inputRef.current?.focus();
  }, [field, isScreenFocused]);
}
