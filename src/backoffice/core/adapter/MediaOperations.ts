import type { Menu } from '../../../cms/Menu';
import type { Pages } from '../../../core/pages';
import type { ContentFilter, ContentQueryOptions } from '../../../model/catalog/ContentFilter';
import type { SortVodBy } from '../../../model/catalog/sorting';
import type { EventObject } from '../../../model/media/EventObject';
import type { LiveEventObject, LiveEventsStatuses } from '../../../model/media/LiveEventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { UpdateMediaParams } from '../../../model/media/mediaTypes';
import type { ReelObject } from '../../../model/media/ReelObject';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { SportEventObject } from '../../../model/media/SportEventObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { Picture, PictureOptions } from '../../../model/pictures/Picture';

export interface MediaQuery {
  readonly vendor?: string;
  /** The viewer has chosen nothing yet. Some back offices order what is free when its details are asked for. */
  readonly isPreview?: boolean;
  /** Somebody waits for it to play: what only a page shows may be missing. */
  readonly isToPlay?: boolean;
}

export interface SeasonsQuery extends MediaQuery {
  readonly descendingOrder?: boolean;
}

export interface EpisodesQuery extends SeasonsQuery {
  readonly pageSize: number;
  /** Counted from 0. */
  readonly pageNumber?: number;
  readonly includeTvEvents?: boolean;
}

export interface PictureRequest extends PictureOptions {
  readonly picture: Picture | undefined;
}

/**
 * A page that can't be fetched rejects its step, so that nobody takes it for an empty one. A page lacks the items that
 * can't be read: only being the return value marks it as the last, never its length.
 */
export interface MediaOperations {
  getContent(filters: readonly ContentFilter[], options: ContentQueryOptions): Pages<MediaObject>;
  getOnNow(pageSize: number): Pages<MediaObject>;
  getSwimlaneDynamicTitle(filter: ContentFilter): string;
  getAvailableVODSortOptions(): Promise<SortVodBy[]>;
  isSeenFilterAvailable(): boolean;
  /** Empty without a picture. */
  getPictureUrl(request: PictureRequest): string;

  getAssetById(id: string): Promise<MediaObject>;
  getMediaByIds(ids: readonly string[]): Promise<MediaObject[]>;
  getTitleById(id: string, query?: MediaQuery): Promise<TitleObject>;
  getEpisodeById(id: string, query?: MediaQuery): Promise<TitleObject>;
  getEventById(id: string): Promise<EventObject>;
  getRecordingEventById(id: string): Promise<EventObject>;
  getReelById(id: string): Promise<ReelObject>;
  getLiveEventById(id: string): Promise<LiveEventObject>;
  getSportEventById(id: string): Promise<SportEventObject>;
  getLiveEventsStatuses(ids: readonly string[]): Promise<LiveEventsStatuses>;
  getSoftlinkTitle(id: string, idType: string): Promise<TitleObject>;
  getSoftlinkCategory(id: string, idType: string): Promise<Menu>;
  /** Changes the record in place. */
  updateMedia(media: MediaObject, what: UpdateMediaParams): Promise<void>;

  getSeriesById(id: string, query?: MediaQuery): Promise<SeriesObject>;
  getSeriesSeasonsById(id: string, query?: SeasonsQuery): Promise<SeriesObject[]>;
  getSeriesEpisodesById(id: string, query: EpisodesQuery): Pages<TitleObject>;
  getSeasonEpisodesById(id: string, query: EpisodesQuery): Pages<TitleObject>;
  getEpisodesFromSeasons(seasons: readonly SeriesObject[], query: EpisodesQuery): Pages<TitleObject>;
  /** The episodes of a series must be read season by season. */
  needsSeriesAvailabilityWorkaround(): boolean;
  /** Where the viewer goes on. With a right to it, it can be played as it comes. */
  getRecommendedEpisode(series: SeriesObject, seasonId?: string, fallbackId?: string): Promise<TitleObject | null>;
}
