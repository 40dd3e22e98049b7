/*
 * The contract by which an adapter supplies channels, their programmes, products and search.
 * Channels come first: the guide and the restart check take `ChannelObject` records, not ids.
 * Results keyed by channel id are joined to those records by the caller.
 */
import type { RecommendationsQuery, SearchQuery, SearchResult } from '../../../model/catalog/search';
import type { ChannelObject, Location } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { EntitledProductObject } from '../../../model/media/Product';
import type { ProductObject } from '../../../model/media/ProductObject';

export interface GuideRequest {
  readonly channels: readonly ChannelObject[];
  readonly startTime: Date;
  readonly endTime: Date;
}

export interface PPVEventState {
  readonly id: string;
  /**
   * Optional, so a reader has to tell an absent list from an empty one.
   */
  readonly products?: readonly ProductObject[];
}

export interface GuideOperations {
  getChannels(): Promise<ChannelObject[]>;
  getChannelsByIds(ids: readonly string[]): Promise<ChannelObject[]>;
  /** By channel id. */
  getChannelUrls(): Promise<ReadonlyMap<string, Location>>;
  /** A live programme of this channel can be restarted. */
  isNpltvAvailable(channel: ChannelObject): boolean;
  /** By channel id, the events ordered by their start. */
  getEPG(request: GuideRequest): Promise<Map<string, EventObject[]>>;
  /**
   * The array type promises neither the order nor the number of `events`, so pick a state by its
   * `id`, not by its position.
   */
  getPPVEventsState(events: readonly EventObject[]): Promise<PPVEventState[]>;
  getEntitledProducts(): Promise<EntitledProductObject[]>;
  /**
   * Returns its result at once and not as a promise, so there is nothing to await on the call
   * itself.
   */
  search(query: SearchQuery): SearchResult;
  getRecommendations(query: RecommendationsQuery): Promise<MediaObject[]>;
}
