import { useRef, useState } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import type { WallHandle } from '../../ui/kit/rows/Wall';
import type { TextInputHandle } from '../../ui/kit/textInput/textInputProps';
import { useBrowseTheme } from '../browse/browseTheme';
import { NowContext, useBeat } from '../browse/now';
import { hasSearched } from './Search';
import { SearchField } from './SearchField';
import { SearchHistory } from './SearchHistory';
import { SearchNotice, SearchStart } from './SearchNotice';
import { hasRows, SearchRows } from './SearchRows';
import { useOnStackLeft, useSearchSession } from './useSearchSession';
import { useUnlockedLists } from './useUnlockedLists';

const { buttons, inputs, mainMenu, margins, screen } = dimensions;

/** The field, the history below it, and the space around them. */
const HEAD_HEIGHT = mainMenu.height + inputs.height + buttons.standard + 3 * margins.large;

const styles = createStyles({
  page: { paddingTop: mainMenu.height, paddingHorizontal: 0 },
  head: { height: HEAD_HEIGHT - mainMenu.height, marginHorizontal: screen.container.paddingHorizontal },
});

export function SearchScreenGrosso() {
  const theme = useBrowseTheme();
  const nowMs = useBeat();
  const { width, height } = useScreenInfo().size;
  const session = useSearchSession();
  /** Whoever comes anew comes to type. */
  const [editsOnFocus, setEditsOnFocus] = useState(false);
  const field = useRef<TextInputHandle>(null);
  const wall = useRef<WallHandle>(null);
  useOnStackLeft(() => {
    session.clear();
    setEditsOnFocus(true);
  });
  const lists = useUnlockedLists(session.state);
  const hasResults = hasRows(lists);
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
            <FocusParent debugName="Search.head" focusPriority={1} style={styles.head}>
              <SearchField
                ref={field}
                session={session}
                enterEditModeOnFocus={editsOnFocus}
                onInput={() => setEditsOnFocus(false)}
              />
              <SearchHistory {...session} />
            </FocusParent>
            <FocusParent debugName="Search.results" focusPriority={2} rememberLastFocused style={defaultStyles.flex1}>
              {hasResults && (
                <SearchRows ref={wall} session={session} lists={lists} width={width} height={height - HEAD_HEIGHT} />
              )}
              {hasSearched(session.state) ? (
                <SearchNotice state={session.state} hasResults={hasResults} onRetry={session.search.searchAgain} />
              ) : (
                <SearchStart />
              )}
            </FocusParent>
          </FocusParent>
        </div>
      </NowContext>
    </ZorvanScreenContainer>
  );
}
