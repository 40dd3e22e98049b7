import { useMemo } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { compactMap } from '../../core/lists';
import { mw } from '../../core/mw';
import type { TextKey } from '../../i18n/textKeys';
import { useTranslation } from '../../i18n/useTranslation';
import type { SearchList } from '../../model/catalog/search';
import { SearchSource } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { Wall } from '../../ui/kit/rows/Wall';
import type { Swimlane } from '../browse/data/Swimlane';
import { SwimlaneItemType } from '../browse/data/Swimlane';
import { useMediaRows } from '../browse/tiles/useMediaRows';
import { SearchTab, sortList } from './searchLists';
import { useResultPress } from './useResultPress';
import type { SearchSession } from './useSearchSession';

type Lists = ReadonlyMap<SearchList, readonly MediaObject[]>;

interface RowOfList {
  readonly tab: SearchTab;
  readonly source: SearchSource;
  readonly title: TextKey;
}

const ROWS: { readonly [List in SearchList]?: RowOfList } = {
  channel: { tab: SearchTab.Channels, source: SearchSource.Channel, title: 'search.channels' },
  epgSummary: { tab: SearchTab.Tv, source: SearchSource.EpgSummary, title: 'search.tv' },
  epgPvr: { tab: SearchTab.Recordings, source: SearchSource.Pvr, title: 'search.recordings' },
  vod: { tab: SearchTab.Movies, source: SearchSource.Vod, title: 'search.movies' },
};

export function hasRows(lists: Lists): boolean {
  return [...lists].some(([name, items]) => items.length > 0 && isShown(ROWS[name]));
}

function isShown(row: RowOfList | undefined): row is RowOfList {
  const { searchTabs } = mw.configuration;
  const isEverythingShown = searchTabs.length === 1 && searchTabs[0] === SearchTab.All;
  return row !== undefined && (isEverythingShown || searchTabs.includes(row.tab));
}

interface SearchRowsProps {
  readonly session: SearchSession;
  /** What to show of those that the session has. */
  readonly lists: Lists;
  readonly width: number;
  readonly height: number;
}

/** A row for each kind of result, in the order in which they came. */
export function SearchRows({ session, lists, width, height }: SearchRowsProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { onResultPress, popup } = useResultPress();
  // A list that came later leaves the records of the others alone, and with them what is drawn and focused.
  const known = useLazyValue(() => new WeakMap<readonly MediaObject[], Swimlane>());

  const showAll = useFunction((searchSource: SearchSource) =>
    navigation.navigate(AppRoutes.SearchResultFull, {
      searchSource,
      searchPhrase: session.phrase.trim(),
      searchFilter: session.filter,
    }),
  );
  const swimlanes = useMemo(
    () =>
      compactMap([...lists], ([name, items]) => {
        const row = ROWS[name];
        if (items.length === 0 || !isShown(row)) return undefined;
        const { swimlaneContentLimit: limit } = mw.configuration;
        const swimlane: Swimlane = known.get(items) ?? {
          id: name,
          title: t(row.title),
          itemType: SwimlaneItemType.Default,
          isOnNow: false,
          items: sortList(name, items).slice(0, limit > 0 ? limit : undefined),
          showAll: { name: 'showAll', label: t('search.showAll'), onPress: () => showAll(row.source) },
        };
        known.set(items, swimlane);
        return swimlane;
      }),
    [lists, known, t, showAll],
  );
  const rows = useMediaRows(swimlanes, onResultPress);
  return (
    <>
      {/* It would close the keyboard in the middle of a word. */}
      <Wall rows={rows} width={width} height={height} focusOnAppear={false} />
      {popup}
    </>
  );
}
