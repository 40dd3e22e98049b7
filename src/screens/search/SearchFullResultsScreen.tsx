import { useEffect, useMemo, useSyncExternalStore } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { mw } from '../../core/mw';
import type { TextKey } from '../../i18n/textKeys';
import { useTranslation } from '../../i18n/useTranslation';
import { SearchSource } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { dimensions } from '../../ui/foundation/dimensions';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { Grid } from '../../ui/kit/rows/Grid';
import { useBrowseTheme } from '../browse/browseTheme';
import type { Swimlane } from '../browse/data/Swimlane';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { NowContext, useBeat } from '../browse/now';
import { tileDimensions } from '../browse/tiles/tileDimensions';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import { createMediaRow } from '../browse/tiles/useMediaRows';
import { CatalogueScreen, getContentTop } from '../catalogue/CatalogueScreen';
import { Search } from './Search';
import { SearchNotice } from './SearchNotice';
import { askForAll, findSearchFields } from './searchLists';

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
  const theme = useBrowseTheme();
  const nowMs = useBeat();
  const { searchPhrase, searchSource, searchFilter } = useRouteParams<AppRoutes.SearchResultFull>();
  const { width, height } = useScreenInfo().size;
  const { onMediaPress, popup } = useMediaPress();
  const search = useLazyValue(() => new Search());
  const state = useSyncExternalStore(search.subscribe, search.getState);
  useEffect(() => {
    const { searchShowRecordingsInTV: showRecordingsInTV } = mw.configuration;
    const fields = findSearchFields(searchFilter);
    search.search({ ...askForAll(searchSource), phrase: searchPhrase, fields, showRecordingsInTV });
    return () => search.reset();
  }, [search, searchPhrase, searchSource, searchFilter]);

  const title = `${t('search.resultsFor', { searchText: searchPhrase })} · ${t(TITLES[searchSource])}`;
  const onPress = useFunction((media: MediaObject, swimlane: Swimlane) => void onMediaPress(media, swimlane));
  const items = useMemo(() => [...(state.lists?.values() ?? [])].flat(), [state.lists]);
  const row = useMemo(
    () =>
      createMediaRow({ id: searchSource, title, itemType: SwimlaneItemType.Default, isOnNow: false, items }, onPress),
    [searchSource, title, items, onPress],
  );
  return (
    <CatalogueScreen testID="screen_search_results" title={title}>
      <NowContext value={nowMs}>
        <div style={{ ...theme, flex: 1 }}>
          {items.length > 0 && (
            <Grid
              {...row}
              header={undefined}
              headerHeight={0}
              itemSize={{ width: row.frameSize.width, height: row.height - row.headerHeight }}
              minimumSpacing={tileDimensions.gap}
              maximumSpacing={dimensions.margins.large}
              rowSpacing={0}
              width={width}
              height={height - getContentTop(false)}
              focusOnAppear
            />
          )}
          <SearchNotice search={search} state={state} phrase={searchPhrase} hasResults={items.length > 0} />
        </div>
      </NowContext>
      {popup}
    </CatalogueScreen>
  );
}
