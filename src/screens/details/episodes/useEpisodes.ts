import { useEffect, useMemo } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Pages } from '../../../core/pages';
import { createEmptyAsyncIterator, defaultPageSize, mapPages } from '../../../core/pages';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { SwimlaneItemType } from '../../browse/data/Swimlane';
import { SwimlaneLoader } from '../../browse/data/SwimlaneLoader';

/** The episodes of some seasons, one after the other, with as many as are asked for. None without a series. */
export function useEpisodes(
  series: SeriesObject | undefined,
  seasons: readonly SeriesObject[],
): SwimlaneLoader<TitleObject> {
  const { forceUpdate } = useForceUpdate();
  const loader = useMemo(() => {
    const swimlane = { id: 'episodes', title: '', itemType: SwimlaneItemType.Default, items: [], isOnNow: false };
    const content = {
      tag: `episodes of ${series}`,
      dataFetcherFactory: () => (series ? fetchEpisodes(series, seasons) : createEmptyAsyncIterator<TitleObject>()),
      getKey: ({ id }: TitleObject) => id,
    };
    return new SwimlaneLoader<TitleObject>(swimlane, content, forceUpdate);
  }, [series, seasons, forceUpdate]);
  useEffect(() => () => loader.dispose(), [loader]);
  return loader;
}

/** A list of episodes comes without how far each was watched. */
function fetchEpisodes(series: SeriesObject, seasons: readonly SeriesObject[]): Pages<TitleObject> {
  const { id, vendor, seasonSortDescending } = series;
  const query = { pageSize: defaultPageSize, vendor };
  const viewed = mw.catalog.getLastViewedEpisodes(id, { noCache: true }).catch((error: unknown) => {
    Log.warn('MediaDetails', 'How far the episodes were watched is not known', error);
    return [];
  });
  const pages =
    seasons.length > 0
      ? mw.catalog.getEpisodesFromSeasons(seasons, query)
      : mw.catalog.getSeriesEpisodesById(id, { ...query, descendingOrder: seasonSortDescending });
  return mapPages(pages, async (page) => {
    const seconds = new Map((await viewed).map(({ mediaId, progress = 0 }) => [mediaId, progress]));
    for (const episode of page) episode.setLocalBookmark(seconds.get(episode.id) ?? episode.bookmark);
    return page;
  });
}
