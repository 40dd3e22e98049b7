import type { Translate } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import type { Sorting } from '../../../model/catalog/sorting';
import { SortCatalogueBy, SortWatchListBy } from '../../../model/catalog/sorting';
import { isEvent, isLiveEvent, isSeries, isSportEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { compareByLastViewDateAscending, compareByTitleAscending } from '../../../model/media/mediaLists';
import { TitleType } from '../../../model/media/mediaTypes';
import { compareByProductionYearAscending } from '../../../model/media/metadataFacts';
import { isBigScreen } from '../../../platform/flags';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { SortOption } from '../../../ui/kit/selectors/sort/sortOptions';
import { createOption } from '../../../ui/kit/selectors/sort/sortOptions';

interface WatchListTab {
  readonly id: string;
  readonly icon: IconType;
  readonly label: TextKey;
  readonly includes: (media: MediaObject) => boolean;
}

const TABS: readonly WatchListTab[] = [
  { id: 'series', icon: IconType.TvSeries, label: 'common.series', includes: isSeries },
  {
    id: 'movies',
    icon: IconType.Films,
    label: 'common.films',
    includes: (media) => (isTitle(media) && media.type === TitleType.VOD) || isSportEvent(media),
  },
  {
    id: 'tv',
    icon: IconType.Tv,
    label: 'common.tv',
    // What has aired and can't be watched any more is of no use.
    includes: (media) =>
      (isTitle(media) && media.type === TitleType.EPG) || (isEvent(media) && (!media.isPast || media.hasTstv)),
  },
  { id: 'streamedEvents', icon: IconType.StreamedEvents, label: 'watchList.liveEventLabel', includes: isLiveEvent },
];

/** In the operator's order, without those that this build doesn't know. */
export function getWatchListTabs(ids: readonly string[]): readonly WatchListTab[] {
  return ids.flatMap((id) => TABS.find((tab) => tab.id === id) ?? []);
}

export type ListOrder = Sorting<SortWatchListBy | SortCatalogueBy>;

interface OrderLook {
  readonly compare: (a: MediaObject, b: MediaObject) => number;
  readonly label: TextKey;
  readonly ascending: TextKey;
  readonly descending: TextKey;
}

const byTitle: OrderLook = {
  compare: compareByTitleAscending,
  label: 'sorting.name',
  ascending: 'sorting.a-z',
  descending: 'sorting.z-a',
};
const byYear: OrderLook = {
  compare: compareByProductionYearAscending,
  label: 'sorting.year',
  ascending: 'sorting.oldestFirst',
  descending: 'sorting.newestFirst',
};

const ORDERS: Readonly<Record<ListOrder['type'], OrderLook>> = {
  [SortWatchListBy.Title]: byTitle,
  [SortWatchListBy.ProductionYear]: byYear,
  [SortCatalogueBy.Title]: byTitle,
  [SortCatalogueBy.ProductionYear]: byYear,
  [SortCatalogueBy.LastViewDate]: {
    compare: compareByLastViewDateAscending,
    label: 'sorting.default',
    ascending: 'sorting.firstWatched',
    descending: 'sorting.lastWatched',
  },
};

/** What is equal keeps its order, in both directions. */
export function sortMedia(items: readonly MediaObject[], { type, ascending }: ListOrder): readonly MediaObject[] {
  const { compare } = ORDERS[type];
  return [...items].sort(ascending ? compare : (a, b) => compare(b, a));
}

export function createOrderOptions(types: readonly ListOrder['type'][], t: Translate, hasDirectionsApart = false) {
  const optionOf = (type: ListOrder['type'], ascending: boolean): SortOption<ListOrder['type']> =>
    createOption({ type, ascending }, t(ORDERS[type].label), t(ORDERS[type][ascending ? 'ascending' : 'descending']));
  return isBigScreen && hasDirectionsApart
    ? [true, false].flatMap((ascending) => types.map((type) => optionOf(type, ascending)))
    : types.flatMap((type) => [optionOf(type, true), optionOf(type, false)]);
}
