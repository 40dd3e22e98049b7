import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { mw } from '../../core/mw';
import type { TextKey } from '../../i18n/textKeys';
import { useTranslation } from '../../i18n/useTranslation';
import type { SearchList } from '../../model/catalog/search';
import type { Sorting } from '../../model/catalog/sorting';
import { SortAllResultsBy, SortChannelBy, SortEpgBy, SortReelBy, SortVodBy } from '../../model/catalog/sorting';
import type { MediaObject } from '../../model/media/MediaObject';
import { ContentLocation } from '../../playback/playerEvents';
import {
  getDefaultSearchSortings,
  sortEpgSearchResults,
  sortSearchResults,
} from '../../services/catalog/searchSorting';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { FilterSelect } from '../../ui/kit/selectors/filter/FilterSelect';
import { SortOrderSelect } from '../../ui/kit/selectors/sort/SortOrderSelect';
import type { SortOption } from '../../ui/kit/selectors/sort/sortOptions';
import { createOption } from '../../ui/kit/selectors/sort/sortOptions';
import { ZorvanTabSelector } from '../../ui/kit/selectors/tabs/ZorvanTabSelector';
import { Collection } from '../browse/collection/Collection';
import type { SearchState } from './Search';
import { Search } from './Search';
import { SearchNotice } from './SearchNotice';
import { combineLists, findSearchFields, findTabSearch, narrowToList, SearchTab } from './searchLists';
import { useResultPress } from './useResultPress';
import type { SearchSession } from './useSearchSession';

enum When {
  Now = 'current',
  Recorded = 'recordings',
  Past = 'past',
  Future = 'future',
}

const LIST_OF_TIME: Readonly<Record<When, SearchList>> = {
  [When.Now]: 'epgNow',
  [When.Recorded]: 'epgPvr',
  [When.Past]: 'epgPast',
  [When.Future]: 'epgFuture',
};

const LIST_OF_TAB = {
  [SearchTab.Channels]: 'channel',
  [SearchTab.Movies]: 'vod',
  [SearchTab.Recordings]: 'epgPvr',
  [SearchTab.Reels]: 'reel',
} as const;

const listOf = (tab: Exclude<SearchTab, SearchTab.All>, when: When): SearchList =>
  tab === SearchTab.Tv ? LIST_OF_TIME[when] : LIST_OF_TAB[tab];

interface Orders {
  readonly [SearchTab.All]: Sorting<SortAllResultsBy>;
  readonly [SearchTab.Channels]: Sorting<SortChannelBy>;
  readonly [SearchTab.Movies]: Sorting<SortVodBy>;
  readonly [SearchTab.Reels]: Sorting<SortReelBy>;
  readonly [SearchTab.Tv]: Sorting<SortEpgBy>;
  readonly [SearchTab.Recordings]: Sorting<SortEpgBy>;
}

type AnySorting = Orders[SearchTab];

function getFirstOrders(): Orders {
  const { allResults, channel, epg, reel, vod } = getDefaultSearchSortings();
  return {
    [SearchTab.All]: allResults,
    [SearchTab.Channels]: channel,
    [SearchTab.Movies]: vod,
    [SearchTab.Reels]: reel,
    [SearchTab.Tv]: epg,
    [SearchTab.Recordings]: epg,
  };
}

const RELEVANCE = 'sorting.relevance';
const byName = (type: AnySorting['type']): readonly Order[] => [
  [type, true, 'sorting.a-z'],
  [type, false, 'sorting.z-a'],
];

type Order = readonly [type: AnySorting['type'], ascending: boolean, label: TextKey, spokenLabel?: TextKey];

const ORDERS: Readonly<Record<SearchTab, readonly Order[]>> = {
  [SearchTab.All]: [[SortAllResultsBy.Relevance, true, RELEVANCE], ...byName(SortAllResultsBy.Name)],
  [SearchTab.Channels]: byName(SortChannelBy.Name),
  [SearchTab.Movies]: [
    [SortVodBy.Relevance, true, RELEVANCE],
    ...byName(SortVodBy.Title),
    [SortVodBy.ProductionYear, false, 'sorting.year', 'sorting.newestFirst'],
    [SortVodBy.ProductionYear, true, 'sorting.year', 'sorting.oldestFirst'],
  ],
  [SearchTab.Reels]: byName(SortReelBy.Title),
  [SearchTab.Tv]: [
    [SortEpgBy.Relevance, true, RELEVANCE],
    [SortEpgBy.AiringTime, true, 'sorting.airingTime'],
  ],
  [SearchTab.Recordings]: [
    [SortEpgBy.Relevance, true, RELEVANCE],
    [SortEpgBy.AiringTime, true, 'sorting.airingTime'],
  ],
};

const { margins, screen } = dimensions;

const styles = createStyles({
  tabs: { marginHorizontal: screen.container.paddingHorizontal, marginVertical: margins.large },
  controls: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: screen.container.paddingHorizontal,
    paddingBottom: margins.medium,
  },
});

/** A tab for each kind of result. All but the first of them ask for their whole list when they are opened. */
export function SearchTabs({ session }: { readonly session: SearchSession }) {
  const { t } = useTranslation();
  const { phrase, filter } = session;
  const { onResultPress, popup } = useResultPress();
  const tabs = mw.configuration.searchTabs.filter((tab): tab is SearchTab => tab in ORDERS);
  const [chosen, setChosen] = useState(tabs[0] ?? SearchTab.All);
  const [orders, setOrders] = useState(getFirstOrders);
  const [when, setWhen] = useState(When.Now);
  const ofTabs = useLazyValue(() => new Search());
  const tabState = useSyncExternalStore(ofTabs.subscribe, ofTabs.getState);

  const ask = useFunction((tab: SearchTab) => {
    const query = tabs.length > 1 && findTabSearch(tab, ofTabs.getState());
    if (!query) return;
    const { searchShowRecordingsInTV: showRecordingsInTV } = mw.configuration;
    ofTabs.search(
      { ...query, phrase: phrase.trim(), fields: findSearchFields(filter), showRecordingsInTV },
      { addsToLast: true, startsAtOnce: true },
    );
  });
  const open = (tab: SearchTab) => {
    setChosen(tab);
    ask(tab);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: the first one is opened by nobody
  useEffect(() => ask(chosen), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another phrase or field makes what was found outdated
  useEffect(() => () => ofTabs.reset(), [ofTabs, phrase, filter]);

  const isOwn = tabs.length > 1 && chosen !== SearchTab.All;
  const state = isOwn ? tabState : session.state;
  const order = orders[chosen];
  const { enabledRelevanceSorting, isNPVRPossible, searchShowRecordingsInTV } = mw.configuration;
  const times = Object.values(When).filter(
    (time) => time !== When.Recorded || (isNPVRPossible && searchShowRecordingsInTV),
  );
  // Typing draws the tab anew with each letter, and its list only when it changes.
  const items = useMemo(() => findItems(chosen, state.lists, orders, when), [chosen, state.lists, orders, when]);
  const isOfGuide = chosen === SearchTab.Tv || chosen === SearchTab.Recordings;
  const sortOptions = ORDERS[chosen]
    .filter(([, , label]) => label !== RELEVANCE || enabledRelevanceSorting)
    .map(
      ([type, ascending, label, spoken]): SortOption<AnySorting['type']> =>
        createOption({ type, ascending }, t(label), spoken && t(spoken)),
    );

  return (
    <>
      {tabs.length > 1 && (
        <ZorvanTabSelector
          isUnderlined
          containerStyle={styles.tabs}
          items={tabs.map((tab) => ({ label: t(`search.${tab}`), onPress: () => open(tab) }))}
        />
      )}
      <View style={styles.controls}>
        {(!isOfGuide || enabledRelevanceSorting) && (
          <SortOrderSelect
            options={sortOptions}
            currentSortOrder={order}
            onSortOrderSelected={(sorting) => setOrders({ ...orders, [chosen]: sorting ?? getFirstOrders()[chosen] })}
          />
        )}
        {chosen === SearchTab.Tv && (
          <FilterSelect
            currentFilter={when}
            filterOptions={times.map((time) => ({ key: time, filter: time, label: t(`filter.${time}`) }))}
            onFilterSelected={setWhen}
          />
        )}
      </View>
      <View style={defaultStyles.flex1}>
        {items.length > 0 && (
          <Collection
            key={`${chosen} ${when} ${order.type} ${order.ascending}`}
            items={items}
            contentLocation={ContentLocation.Search}
            hasPlayButtons
            hasMoreActions
            onPress={onResultPress}
          />
        )}
        <SearchNotice
          state={chosen === SearchTab.All ? state : narrowToList(state, listOf(chosen, when))}
          hasResults={items.length > 0}
          onRetry={isOwn ? () => ask(chosen) : session.search.searchAgain}
        />
      </View>
      {popup}
    </>
  );
}

function findItems(tab: SearchTab, lists: SearchState['lists'], orders: Orders, when: When): readonly MediaObject[] {
  if (tab === SearchTab.All) return combineLists(lists, orders[tab], mw.configuration.searchShowRecordingsInTV);
  const found = lists?.get(listOf(tab, when)) ?? [];
  return tab === SearchTab.Tv || tab === SearchTab.Recordings
    ? sortEpgSearchResults(found, orders[tab])
    : sortSearchResults(found, orders[tab]);
}
