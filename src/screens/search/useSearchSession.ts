import { useContext, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { EventEmitter } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import { SearchFilterKey } from '../../model/catalog/search';
import { isReelsSupported } from '../../platform/capabilities';
import { isBigScreen } from '../../platform/flags';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { useTimer } from '../../ui/foundation/hooks/useTimer';
import { ScreenCoveredContext, useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import type { ChangeTextEventMap } from '../../ui/kit/textInput/ChangeTextEvents';
import { ChangeTextEvents } from '../../ui/kit/textInput/ChangeTextEvents';
import { addToSearchHistory } from './addToSearchHistory';
import { Search } from './Search';
import { findSearchFields, findSearchSources } from './searchLists';

const TAP_MS = 300;

/** What the viewer has typed, where to look for it, and what was found. Nothing of it is stored. */
export function useSearchSession() {
  const { areSearchFiltersEnabled, searchMinimumLength, searchShowRecordingsInTV, searchTabs } = mw.configuration;
  const search = useLazyValue(() => new Search());
  const field = useLazyValue(() => new EventEmitter<ChangeTextEventMap>());
  const [phrase, setPhrase] = useState('');
  const [filter, setFilter] = useState(areSearchFiltersEnabled ? SearchFilterKey.Title : undefined);
  const [history, setHistory] = useState<readonly string[]>([]);
  /** While somebody types, short words are beginnings of longer ones. This one was meant as it is. */
  const submittedWords = useRef('');
  const isWhole = (words: string) =>
    words.length >= searchMinimumLength || (words !== '' && words === submittedWords.current);
  useEffect(() => () => search.reset(), [search]);

  const find = (text: string, chosen: SearchFilterKey | undefined, startEvent?: UIEvent.SearchPhraseChanged) => {
    const words = text.trim();
    if (!isWhole(words)) return search.reset();
    const sources = findSearchSources(searchTabs, { isReelsSupported, hasTimeFilter: !isBigScreen });
    const fields = findSearchFields(chosen);
    search.search({ phrase: words, sources, fields, showRecordingsInTV: searchShowRecordingsInTV }, { startEvent });
  };

  const { setTimer, clearTimer } = useTimer();
  const remember = (text: string) => {
    const words = text.trim();
    if (words) setHistory((earlier) => addToSearchHistory(earlier, words));
  };

  return {
    search,
    state: useSyncExternalStore(search.subscribe, search.getState),
    phrase,
    filter,
    history,
    /** Tells the field what it shall hold. */
    field,
    type: useFunction((text: string) => {
      setPhrase(text);
      find(text, filter, UIEvent.SearchPhraseChanged);
    }),
    choosePhrase: useFunction((text: string) => {
      if (text === phrase) return;
      submittedWords.current = text;
      field.notify(ChangeTextEvents.Change, text);
      // The field has it looked for as if it had been typed.
      find(text, filter);
    }),
    chooseFilter: useFunction((chosen: SearchFilterKey) => {
      if (chosen === filter) return;
      setFilter(chosen);
      find(phrase, chosen);
    }),
    submit: useFunction((text: string) => {
      const words = text.trim();
      const isNew = !isWhole(words);
      submittedWords.current = words;
      if (isNew) find(text, filter);
      remember(text);
    }),
    leaveField: useFunction(() => {
      // Or what the finger is about to press would move away under it.
      if (isBigScreen) remember(phrase);
      else setTimer(() => remember(phrase), TAP_MS);
    }),
    forgetHistory: useFunction(() => {
      // The press has left the field, whose phrase would come right after.
      clearTimer();
      setHistory([]);
    }),
    clear: useFunction(() => {
      setPhrase('');
      search.reset();
      field.notify(ChangeTextEvents.Clear);
    }),
  };
}

export type SearchSession = ReturnType<typeof useSearchSession>;

/** The viewer has gone to another entry of the menu, from which Back doesn't lead here. */
export function useOnStackLeft(onLeft: () => void): void {
  const { isScreenFocused } = useIsScreenFocused();
  const isCovered = useContext(ScreenCoveredContext);
  const tell = useFunction(onLeft);
  useEffect(() => {
    if (!isScreenFocused && !isCovered) tell();
  }, [isScreenFocused, isCovered, tell]);
}
