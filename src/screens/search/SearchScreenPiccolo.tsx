import type { RefObject } from 'react';
import { useEffect, useRef } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { isTablet } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useTimer } from '../../ui/foundation/hooks/useTimer';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import type { TextInputHandle } from '../../ui/kit/textInput/textInputProps';
import { hasSearched } from './Search';
import { SearchField } from './SearchField';
import { SearchHistory } from './SearchHistory';
import { SearchStart } from './SearchNotice';
import { SearchTabs } from './SearchTabs';
import { useOnStackLeft, useSearchSession } from './useSearchSession';

const styles = createStyles({
  head: { paddingHorizontal: dimensions.screen.container.paddingHorizontal },
});

export function SearchScreenPiccolo() {
  const { t } = useTranslation();
  const session = useSearchSession();
  const field = useRef<TextInputHandle>(null);
  useKeyboardAtArrival(field);
  const isAtStart = !hasSearched(session.state);

  return (
    <ZorvanScreenContainer
      testID="screen_search"
      mobileHeaderProps={{ title: t('search.search') }}
      showOperatorLogo={isTablet}
    >
      <View style={styles.head}>
        <SearchField ref={field} session={session} />
        {/* It would push the results away from under the finger that ends the typing. */}
        {isAtStart && <SearchHistory {...session} />}
      </View>
      {isAtStart ? <SearchStart /> : <SearchTabs session={session} />}
    </ZorvanScreenContainer>
  );
}

/** Whoever comes by the menu wants to type. Who comes back from a result wants to look at the others. */
function useKeyboardAtArrival(field: RefObject<TextInputHandle | null>): void {
  const { isScreenFocused } = useIsScreenFocused();
  const isExpected = useRef(true);
  const { setTimer } = useTimer();
  useOnStackLeft(() => {
    isExpected.current = true;
  });
  useEffect(() => {
    if (!isScreenFocused || !isExpected.current) return;
    isExpected.current = false;
    // The menu's list is still closing, and lets nothing beneath it have the focus.
    setTimer(() => field.current?.inputRef.current?.focus(), 0);
  }, [field, isScreenFocused, setTimer]);
}
