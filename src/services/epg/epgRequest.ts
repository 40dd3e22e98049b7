import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';

export interface EPGRequest extends GuideRequest {
  /** The most events for each channel; absent or 0 for all. */
  readonly limit?: number;
  /** Asks the back office also for what is held. */
  readonly refreshing?: boolean;
  /** Of a refresh that goes on: what has come since then is not asked for again. */
  readonly unfinishedSinceMs?: number;
  /** Has `isRecorded` of the answered events brought up to date soon afterwards. */
  readonly includeIsRecorded?: boolean;
}

/**
 * By channel id, the cache's own records, ordered by start. The list is empty where the channel is known to have nothing
 * on, and missing where that isn't known.
 */
export type EPGAnswer = Map<string, EventObject[]>;

/** A virtual channel never has events. */
export function removeVirtualChannels(channels: readonly ChannelObject[]): ChannelObject[] {
  return channels.filter((channel) => !channel.isVirtual);
}
