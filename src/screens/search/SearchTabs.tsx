import { useEffect, useState, useSyncExternalStore } from 'react';
import { mw } from '../../core/mw';
import type { TextKey } from '../../i18n/textKeys';
import { useTranslation } from '../../i18n/useTranslation';
import type { SearchList } from '../../model/catalog/search';
import type { Sorting } from '../../model/catalog/sorting';
import { SortAllResultsBy, SortChannelBy, SortEpgBy, SortReelBy, SortVodBy } from '../../model/catalog/sorting';
import type { MediaObject } from '../../model/media/MediaObject';
import {
  getDefaultSearchSortings,
  sortEpgSearchResults,
  sortSearchResults,
} from '../../services/catalog/searchSorting';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { FilterSelect } from '../../ui/kit/selectors/filter/FilterSelect';
import { SortOrderSelect } from '../../ui/kit/selectors/sort/SortOrderSelect';
import type { SortOption } from '../../ui/kit/selectors/sort/sortOptions';
import { createOption } from '../../ui/kit/selectors/sort/sortOptions';
import { ZorvanTabSelector } from '../../ui/kit/selectors/tabs/ZorvanTabSelector';
import type { Swimlane } from '../browse/data/Swimlane';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { MediaList } from '../catalogue/MediaList';
import { Search } from './Search';
import { SearchNotice } from './SearchNotice';
import { combineLists, findSearchFields, findTabSearch, SearchTab } from './searchLists';
import type { SearchSession } from './useSearchSession';

enum When {
  Now = 'current',
  Recorded = 'recorded',
  Past = 'past',
  Future = 'future',
}

const LIST_OF_TIME: Readonly<Record<When, SearchList>> = {
  [When.Now]: 'epgNow',
  [When.Recorded]: 'epgPvr',
  [When.Past]: 'epgPast',
  [When.Future]: 'epgFuture',
};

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
const byName = (type: AnySorting['type']): [AnySorting['type'], boolean, TextKey][] => [
  [type, true, 'sorting.a-z'],
  [type, false, 'sorting.z-a'],
];

const ORDERS: Readonly<Record<SearchTab, readonly [type: AnySorting['type'], ascending: boolean, label: TextKey][]>> = {
  [SearchTab.All]: [[SortAllResultsBy.Relevance, true, RELEVANCE], ...byName(SortAllResultsBy.Name)],
  [SearchTab.Channels]: byName(SortChannelBy.Name),
  [SearchTab.Movies]: [
    [SortVodBy.Relevance, true, RELEVANCE],
    ...byName(SortVodBy.Title),
    [SortVodBy.ProductionYear, false, 'sorting.newestFirst'],
    [SortVodBy.ProductionYear, true, 'sorting.oldestFirst'],
  ],
  [SearchTab.Reels]: byName(SortReelBy.Title),
  [SearchTab.Tv]: [
    [SortEpgBy.Relevance, true, RELEVANCE],
    [SortEpgBy.AiringTime, true, 'sorting.oldestFirst'],
  ],
  [SearchTab.Recordings]: [
    [SortEpgBy.Relevance, true, RELEVANCE],
    [SortEpgBy.AiringTime, true, 'sorting.oldestFirst'],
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

interface SearchTabsProps {
  readonly session: SearchSession;
  readonly onPress: (media: MediaObject, swimlane: Swimlane) => void;
}

/** A tab for each kind of result. All but the first of them ask for their whole list when they are opened. */
export function SearchTabs({ session, onPress }: SearchTabsProps) {
  const { t } = useTranslation();
  const { phrase, filter } = session;
  const tabs = mw.configuration.searchTabs.filter((tab): tab is SearchTab => tab in ORDERS);
  const [chosen, setChosen] = useState(tabs[0] ?? SearchTab.All);
  const [orders, setOrders] = useState(getFirstOrders);
  const [when, setWhen] = useState(When.Now);
  const ofTabs = useLazyValue(() => new Search());
  const tabState = useSyncExternalStore(ofTabs.subscribe, ofTabs.getState);
  const { height } = useScreenInfo().size;

  const open = useFunction((tab: SearchTab) => {
    setChosen(tab);
    const query = tabs.length > 1 && findTabSearch(tab, ofTabs.getState());
    if (!query) return;
    const { searchShowRecordingsInTV: showRecordingsInTV } = mw.configuration;
    ofTabs.search(
      { ...query, phrase: phrase.trim(), fields: findSearchFields(filter), showRecordingsInTV },
      { addsToLast: true },
    );
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another phrase or field makes what was found outdated
  useEffect(() => {
    ofTabs.reset();
    open(chosen);
  }, [ofTabs, open, phrase, filter]);
  useEffect(() => () => ofTabs.reset(), [ofTabs]);

  const isOwn = tabs.length > 1 && chosen !== SearchTab.All;
  const state = isOwn ? tabState : session.state;
  const order = orders[chosen];
  const items = findItems(chosen, state, orders, when);
  const swimlane: Swimlane = {
    id: chosen,
    title: t(`search.${chosen}`),
    itemType: SwimlaneItemType.Default,
    isOnNow: false,
    items,
  };
  const { enabledRelevanceSorting, isNPVRPossible, searchShowRecordingsInTV } = mw.configuration;
  const isOfGuide = chosen === SearchTab.Tv || chosen === SearchTab.Recordings;
  const sortOptions = ORDERS[chosen]
    .filter(([, , label]) => label !== RELEVANCE || enabledRelevanceSorting)
    .map(([type, ascending, label]): SortOption<AnySorting['type']> => createOption({ type, ascending }, t(label)));
  const times = Object.values(When).filter(
    (time) => time !== When.Recorded || (isNPVRPossible && searchShowRecordingsInTV),
  );

  return (
    <>
      {tabs.length > 1 && (
        <ZorvanTabSelector
          containerStyle={styles.tabs}
          items={tabs.map((tab) => ({ label: t(`search.${tab}`), onPress: () => open(tab) }))}
        />
      )}
      <View style={styles.controls}>
        {chosen === SearchTab.Tv && (
          <FilterSelect
            currentFilter={when}
            filterOptions={times.map((time) => ({ key: time, filter: time, label: t(`search.when.${time}`) }))}
            onFilterSelected={setWhen}
          />
        )}
        {(!isOfGuide || enabledRelevanceSorting) && (
          <SortOrderSelect
            options={sortOptions}
            currentSortOrder={order}
            onSortOrderSelected={(sorting) => setOrders({ ...orders, [chosen]: sorting ?? getFirstOrders()[chosen] })}
          />
        )}
      </View>
      <View style={defaultStyles.flex1}>
        {items.length > 0 && (
          <MediaList
            key={`${chosen} ${when} ${order.type} ${order.ascending}`}
            swimlane={swimlane}
            items={items}
            height={height}
            isSameItem={(media, other) => media.equals(other)}
            onPress={(media) => onPress(media, swimlane)}
          />
        )}
        <SearchNotice
          search={isOwn ? ofTabs : session.search}
          state={state}
          phrase={phrase}
          hasResults={items.length > 0}
        />
      </View>
    </>
  );
}

function findItems(
  tab: SearchTab,
  { lists }: SearchSession['state'],
  orders: Orders,
  when: When,
): readonly MediaObject[] {
  const found = (name: SearchList) => lists?.get(name) ?? [];
  switch (tab) {
    case SearchTab.All:
      return combineLists(lists, orders[tab], mw.configuration.searchShowRecordingsInTV);
    case SearchTab.Tv:
      return sortEpgSearchResults(found(LIST_OF_TIME[when]), orders[tab]);
    case SearchTab.Recordings:
      return sortEpgSearchResults(found('epgPvr'), orders[tab]);
    case SearchTab.Channels:
      return sortSearchResults(found('channel'), orders[tab]);
    case SearchTab.Reels:
      return sortSearchResults(found('reel'), orders[tab]);
    case SearchTab.Movies:
      return sortSearchResults(found('vod'), orders[tab]);
  }
}
