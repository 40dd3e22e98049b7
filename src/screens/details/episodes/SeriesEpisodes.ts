import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Pages } from '../../../core/pages';
import { createEmptyAsyncIterator, defaultPageSize, fetchWholeGeneratorContent, mapPages } from '../../../core/pages';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { SwimlaneItemType } from '../../browse/data/Swimlane';
import { SwimlaneLoader } from '../../browse/data/SwimlaneLoader';
import { waitForBookmarks } from '../../player/fetchMediaToPlay';

const TAG = 'MediaDetails';

interface EpisodesQuery {
  /** Without it there are none. */
  readonly series?: SeriesObject;
  readonly seasons: readonly SeriesObject[];
  /** The seasons before these, for a viewer who goes backwards. */
  readonly earlierSeasons?: readonly SeriesObject[];
}

/** The episodes of some seasons, one after the other, with as many as are asked for in both directions. */
export class SeriesEpisodes {
  items: readonly TitleObject[] = [];
  /** The index of the first episode of the seasons that were asked for. */
  startIndex = 0;
  /** A new one tells that the same episodes have been watched further. */
  revision = 0;
  private earlier: readonly TitleObject[] = [];
  private earlierSeasons: readonly SeriesObject[];
  private isFetchingEarlier = false;
  private isDisposed = false;
  private readonly loader: SwimlaneLoader<TitleObject>;

  constructor(
    private readonly query: EpisodesQuery,
    private readonly onChange: () => void,
  ) {
    const { series, seasons, earlierSeasons = [] } = query;
    this.earlierSeasons = earlierSeasons;
    const swimlane = { id: 'episodes', title: '', itemType: SwimlaneItemType.Default, items: [], isOnNow: false };
    const content = {
      tag: `episodes of ${series}`,
      dataFetcherFactory: () => (series ? fetchEpisodes(series, seasons) : createEmptyAsyncIterator<TitleObject>()),
      getKey: ({ id }: TitleObject) => id,
    };
    this.loader = new SwimlaneLoader<TitleObject>(swimlane, content, () => this.join());
  }

  need(count: number): void {
    this.loader.need(count - this.earlier.length);
  }

  /** The season before the first episode, whole, because the viewer comes to its end first. */
  async needEarlier(): Promise<void> {
    const { series } = this.query;
    const season = this.earlierSeasons[this.earlierSeasons.length - 1];
    if (!series || !season || this.isFetchingEarlier || this.loader.swimlane.items.length === 0) return;
    this.isFetchingEarlier = true;
    try {
      const episodes = await fetchWholeGeneratorContent(fetchEpisodes(series, [season]));
      this.earlierSeasons = this.earlierSeasons.slice(0, -1);
      this.earlier = [...episodes, ...this.earlier];
    } catch (error) {
      Log.warn(TAG, 'No episodes of', season, error);
      return;
    } finally {
      this.isFetchingEarlier = false;
    }
    this.join();
  }

  async refreshProgress(): Promise<void> {
    const { series } = this.query;
    if (!series) return;
    await waitForBookmarks();
    setProgress(this.items, await fetchWatchedSeconds(series));
    this.revision++;
    this.join();
  }

  dispose(): void {
    this.isDisposed = true;
    this.loader.dispose();
  }

  private join(): void {
    if (this.isDisposed) return;
    this.startIndex = this.earlier.length;
    this.items = [...this.earlier, ...this.loader.swimlane.items];
    this.onChange();
  }
}

/** A list of episodes comes without how far each was watched. */
function fetchEpisodes(series: SeriesObject, seasons: readonly SeriesObject[]): Pages<TitleObject> {
  const { id, vendor, seasonSortDescending } = series;
  const query = { pageSize: defaultPageSize, vendor };
  const watched = fetchWatchedSeconds(series);
  const pages =
    seasons.length > 0
      ? mw.catalog.getEpisodesFromSeasons(seasons, query)
      : mw.catalog.getSeriesEpisodesById(id, { ...query, descendingOrder: seasonSortDescending });
  return mapPages(pages, async (page) => {
    setProgress(page, await watched);
    return page;
  });
}

async function fetchWatchedSeconds({ id }: SeriesObject): Promise<ReadonlyMap<string, number>> {
  try {
    const viewed = await mw.catalog.getLastViewedEpisodes(id, { noCache: true });
    return new Map(viewed.map(({ mediaId, progress = 0 }) => [mediaId, progress]));
  } catch (error) {
    Log.warn(TAG, 'How far the episodes were watched is not known', error);
    return new Map();
  }
}

function setProgress(episodes: readonly TitleObject[], seconds: ReadonlyMap<string, number>): void {
  for (const episode of episodes) episode.setLocalBookmark(seconds.get(episode.id) ?? episode.bookmark);
}
