import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Pages } from '../../../core/pages';
import { createEmptyAsyncIterator, defaultPageSize, fetchWholeGeneratorContent, mapPages } from '../../../core/pages';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { isMobile } from '../../../platform/flags';
import { fetchWatchedSeconds, setProgress } from '../../browse/data/episodeProgress';
import { SwimlaneItemType } from '../../browse/data/Swimlane';
import type { SwimlaneContent } from '../../browse/data/SwimlaneLoader';
import { SwimlaneLoader } from '../../browse/data/SwimlaneLoader';
import { waitForBookmarks } from '../../player/fetchMediaToPlay';
import { fetchRecordedEpisodes } from './recordedEpisodes';

const TAG = 'MediaDetails';

/** On demand, or as a programme that was recorded. */
export type ListedEpisode = TitleObject | EventObject;

export interface ListedSeasons {
  /** Without it there are none. */
  readonly series?: SeriesObject;
  readonly seasons: readonly SeriesObject[];
  /** The seasons before these, for a viewer who goes backwards. */
  readonly earlierSeasons?: readonly SeriesObject[];
  /** Those of its seasons that are recorded. */
  readonly seasonFolders?: readonly RecordingObject[];
}

/** The episodes of some seasons, one after the other, with as many as are asked for in both directions. */
export class SeriesEpisodes {
  items: readonly ListedEpisode[] = [];
  /** The index of the first episode of the seasons that were asked for. */
  startIndex = 0;
  /** A new one tells that the same episodes have been watched further. */
  revision = 0;
  private earlier: readonly ListedEpisode[] = [];
  private earlierSeasons: readonly SeriesObject[];
  private isFetchingEarlier = false;
  private isDisposed = false;
  private readonly content: SwimlaneContent<ListedEpisode>;
  private readonly loader: SwimlaneLoader<ListedEpisode>;

  constructor(
    private readonly query: ListedSeasons,
    private readonly onChange: () => void,
  ) {
    const { series, seasons, earlierSeasons = [] } = query;
    this.earlierSeasons = earlierSeasons;
    const swimlane = { id: 'episodes', title: '', itemType: SwimlaneItemType.Default, items: [], isOnNow: false };
    this.content = {
      tag: `episodes of ${series}`,
      dataFetcherFactory: () => this.fetch(seasons),
      getKey: ({ id }) => id,
    };
    this.loader = new SwimlaneLoader(swimlane, this.content, () => this.join());
  }

  /** There are no more of them. */
  get isComplete(): boolean {
    return this.loader.isComplete;
  }

  need(count: number): void {
    this.loader.need(count - this.earlier.length);
  }

  /** The season before the first episode, whole, because the viewer comes to its end first. */
  async needEarlier(): Promise<void> {
    const season = this.earlierSeasons[this.earlierSeasons.length - 1];
    if (!season || this.isFetchingEarlier || this.loader.swimlane.items.length === 0) return;
    this.isFetchingEarlier = true;
    try {
      const episodes = await fetchWholeGeneratorContent(this.fetch([season]));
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

  /** What the viewer has a right to may have changed. The list stands still meanwhile. */
  async refresh(): Promise<void> {
    this.loader.replace(this.content);
    const { earlierSeasons = [] } = this.query;
    const shownSeasons = earlierSeasons.slice(this.earlierSeasons.length);
    if (shownSeasons.length === 0) return;
    try {
      const episodes = await fetchWholeGeneratorContent(this.fetch(shownSeasons));
      const news = new Map(episodes.map((episode) => [episode.id, episode]));
      this.earlier = this.earlier.map((episode) => news.get(episode.id) ?? episode);
      this.join();
    } catch (error) {
      Log.warn(TAG, 'The episodes stay as they were:', shownSeasons, error);
    }
  }

  /** The player has another record of the episode, and not every back office tells later how far it was watched. */
  readonly showBookmark = ({ media, bookmark }: { media: MediaObject; bookmark: number }): void => {
    const episode = this.items.find((held) => held.equals(media));
    if (!episode) return;
    episode.setLocalBookmark(bookmark);
    this.revision++;
    this.join();
  };

  async refreshProgress(): Promise<void> {
    const { series } = this.query;
    if (!series) return;
    await waitForBookmarks();
    setProgress(this.items, await fetchWatchedSeconds(series.id, series.vendor));
    this.revision++;
    this.join();
  }

  dispose(): void {
    this.isDisposed = true;
    this.loader.dispose();
  }

  private fetch(seasons: readonly SeriesObject[]): Pages<ListedEpisode> {
    const { series, seasonFolders = [] } = this.query;
    return series ? fetchEpisodes(series, seasons, seasonFolders) : createEmptyAsyncIterator();
  }

  private join(): void {
    if (this.isDisposed) return;
    this.startIndex = this.earlier.length;
    this.items = [...this.earlier, ...this.loader.swimlane.items];
    this.onChange();
  }
}

async function* fetchEpisodes(
  series: SeriesObject,
  seasons: readonly SeriesObject[],
  seasonFolders: readonly RecordingObject[],
): Pages<ListedEpisode> {
  const { id, vendor, seasonSortDescending: descendingOrder } = series;
  const { enabledSendingParamsIncludingTvSeries, newMediaDetailsEnabled } = mw.configuration;
  // The page with sections has room for them only where the operator wants that.
  const includeTvEvents = isMobile || !newMediaDetailsEnabled || enabledSendingParamsIncludingTvSeries;
  const query = { pageSize: defaultPageSize, vendor, includeTvEvents };
  const watched = fetchWatchedSeconds(id, vendor);
  const listed = new Set<string>();
  /** A list of episodes comes without how far each was watched. */
  const complete = async (page: TitleObject[]): Promise<ListedEpisode[]> => {
    setProgress(page, await watched);
    for (const episode of page) listed.add(episode.id);
    return page;
  };
  if (seasons.length === 0) {
    return yield* mapPages(mw.catalog.getSeriesEpisodesById(id, { ...query, descendingOrder }), complete);
  }
  for (const season of seasons) {
    const pages = mw.catalog.getSeasonEpisodesById(season.id, {
      ...query,
      descendingOrder: season.episodeSortDescending,
    });
    const lastPage = yield* mapPages(pages, complete);
    const recorded = await fetchRecordedEpisodes(seasonFolders, season);
    yield [...lastPage, ...recorded.filter((episode) => !listed.has(episode.id))];
  }
  return [];
}
