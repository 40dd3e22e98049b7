import { useEffect, useMemo, useSyncExternalStore } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { unique } from '../../core/lists';
import { mw } from '../../core/mw';
import type { TextKey } from '../../i18n/textKeys';
import { useTranslation } from '../../i18n/useTranslation';
import { SearchSource } from '../../model/catalog/search';
import { isDesktopBrowser } from '../../platform/flags';
import { ContentLocation } from '../../playback/playerEvents';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { Collection } from '../browse/collection/Collection';
import { CatalogueScreen } from '../catalogue/CatalogueScreen';
import { ResultsHead } from './ResultsHead';
import { Search } from './Search';
import { SearchNotice } from './SearchNotice';
import { askForAll, findSearchFields, sortList } from './searchLists';
import { useResultPress } from './useResultPress';
import { useUnlockedLists } from './useUnlockedLists';

const TITLES: Readonly<Record<SearchSource, TextKey>> = {
  [SearchSource.Channel]: 'search.channels',
  [SearchSource.Epg]: 'search.tv',
  [SearchSource.EpgSummary]: 'search.tv',
  [SearchSource.Pvr]: 'search.recordings',
  [SearchSource.Reel]: 'search.reels',
  [SearchSource.Vod]: 'search.movies',
};

/** All that one source finds, of which the search shows the first few. */
export function SearchFullResultsScreen() {
  const { t } = useTranslation();
  const { searchPhrase, searchSource, searchFilter } = useRouteParams<AppRoutes.SearchResultFull>();
  const { onResultPress, popup } = useResultPress();
  const search = useLazyValue(() => new Search());
  const state = useSyncExternalStore(search.subscribe, search.getState);
  useEffect(() => {
    const { searchShowRecordingsInTV: showRecordingsInTV } = mw.configuration;
    const fields = findSearchFields(searchFilter);
    const query = { ...askForAll(searchSource), phrase: searchPhrase, fields, showRecordingsInTV };
    search.search(query, { startsAtOnce: true });
    return () => search.reset();
  }, [search, searchPhrase, searchSource, searchFilter]);

  const title = t('search.resultsFor', { searchText: searchPhrase });
  const lists = useUnlockedLists(state);
  const items = useMemo(() => {
    const sorted = [...lists].flatMap(([name, found]) => sortList(name, found));
    return unique(sorted, 'id');
  }, [lists]);
  return (
    <CatalogueScreen
      testID="screen_search_results"
      title={title}
      isBelowMenu={isDesktopBrowser}
      head={<ResultsHead title={title} source={t(TITLES[searchSource])} />}
    >
      {items.length > 0 && (
        <Collection
          items={items}
          contentLocation={ContentLocation.Search}
          hasMoreActions
          focusOnAppear
          onPress={onResultPress}
        />
      )}
      <SearchNotice state={state} hasResults={items.length > 0} onRetry={search.searchAgain} takesFocus />
      {popup}
    </CatalogueScreen>
  );
}
