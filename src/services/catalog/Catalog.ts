import { EventEmitter } from '../../core/EventEmitter';
import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { Pages } from '../../core/pages';
import { MINUTE_MS } from '../../core/time';
import type { ContentFilter, ContentQueryOptions } from '../../model/catalog/ContentFilter';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { ChannelsCache } from './ChannelsCache';
import { ContentCache } from './ContentCache';
import type { CatalogEvents } from './catalogEvents';
import { CacheType, CatalogEvent, ChannelsCacheEvent } from './catalogEvents';
import type { EPGAnswer, EPGRequest } from './EPGCache';
import { EPGCache } from './EPGCache';
import type { PictureUrlParams } from './pictureUrl';
import { getPictureUrl } from './pictureUrl';

/** Whoever asks what is on now soon asks what follows. */
const EVENT_LOOKAHEAD_MS = 15 * MINUTE_MS;

/** Channels, guide and catalogue content, each through a cache that fills on demand. */
export class Catalog extends EventEmitter<CatalogEvents> {
  private readonly channelsCache = new ChannelsCache();
  private readonly epgCache = new EPGCache();
  private readonly contentCache = new ContentCache();

  constructor() {
    super();
    this.channelsCache.on(ChannelsCacheEvent.Refreshed, () => {
      this.epgCache.clear();
      this.notify(CatalogEvent.ChannelsListRefreshed);
    });
    this.channelsCache.on(ChannelsCacheEvent.NetworkConnectionError, () => {
      this.notify(CatalogEvent.ChannelListRefreshError);
    });
  }

  uninitialize(): void {
    this.channelsCache.reset();
    this.epgCache.clear();
    this.contentCache.clear();
  }

  /** In the order in which the back office lists them. */
  getAllChannels(): Promise<readonly ChannelObject[]> {
    return this.channelsCache.getChannels();
  }

  getChannelById(id: string): ChannelObject | undefined {
    return this.channelsCache.getChannelById(id);
  }

  /** Whether the channel is in the line-up; whether it is paid for, its `isSubscribed` says. */
  isChannelEntitled(id: string): boolean {
    return this.channelsCache.getChannelById(id) !== undefined;
  }

  getEPG(request: EPGRequest): Promise<EPGAnswer> {
    return this.epgCache.getEPG(request);
  }

  /** Fails with `EPGEventNotFound` in a gap of the guide, and while the guide can't be had. */
  async getEvent(channel: ChannelObject, time: Date): Promise<EventObject> {
    if (channel.isVirtual) throw new MWError(MWErrorType.InvalidParameter, 'Channel is virtual, no events available');
    const endTime = new Date(time.getTime() + EVENT_LOOKAHEAD_MS);
    const guide = await this.getEPG({ channels: [channel], startTime: time, endTime });
    const event = guide.get(channel.id)?.find(({ start, end }) => start <= time && time < end);
    if (!event) throw new MWError(MWErrorType.EPGEventNotFound);
    return event;
  }

  getCurrentEvent(channel: ChannelObject): Promise<EventObject> {
    return this.getEvent(channel, new Date());
  }

  /** A page that can't be had rejects, and is asked for again by the next reader. */
  getContent(filters: readonly ContentFilter[], options: ContentQueryOptions): Pages<MediaObject> {
    return this.contentCache.getContent(filters, options);
  }

  /** The address of the picture that suits purpose and size best, or "" when there is none. */
  getPictureUrl(params: PictureUrlParams): string {
    return getPictureUrl(params);
  }

  /** Channels are loaded anew before it answers; guide and content at their next read. */
  async refreshCache(...caches: readonly CacheType[]): Promise<void> {
    if (caches.includes(CacheType.Products)) throw notSupported('Refreshing the entitled products');
    if (caches.includes(CacheType.Content)) this.contentCache.clear();
    if (caches.includes(CacheType.EPG)) this.epgCache.clear();
    if (caches.includes(CacheType.Channels)) {
      this.channelsCache.reset();
      await this.channelsCache.getChannels();
    }
  }
}
