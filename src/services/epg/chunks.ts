import { inGroups } from '../../core/inGroups';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EPGFetchParams, GuideStore } from './GuideStore';
import type { Timespan } from './timespans';

/** What one request asks for. */
export interface EPGCacheChunk {
  readonly channels: readonly ChannelObject[];
  readonly timespan: Timespan;
}

/** The chunks in which a channel lacks the timespan, or has it only from before. */
export function findMissingChunks(lookup: EPGFetchParams, store: GuideStore): EPGCacheChunk[] {
  const missing: EPGCacheChunk[] = [];
  for (const groups of layOutChannels(lookup)) {
    for (const timespan of lookup.timespans) {
      for (const channels of groups) {
        const isReady = channels.every(({ id }) => store.isReady(id, timespan, lookup.freshAfterMs));
        if (!isReady) missing.push({ channels, timespan });
      }
    }
  }
  return missing;
}

/** Each entry's groups of channels are asked for timespan by timespan, before those of the next entry. */
function layOutChannels({ channels, timespans, refreshing }: EPGFetchParams): (readonly ChannelObject[])[][] {
  const { configuration } = mw;
  const chunkSize = Math.max(1, configuration.epgCacheChannelsChunkSize);
  if (!refreshing || configuration.epgCacheChunkRequestsWhenRefreshing) {
    return inGroups(channels, chunkSize).map((group) => [group]);
  }
  // Nobody waits for a refresh, so it makes as few requests as the limit of their size allows.
  const mostChannels = configuration.epgCacheMaxChannelHoursPerChunk / configuration.epgCacheTimespanSize;
  const fitsOneRequest = timespans.length === 1 && channels.length <= mostChannels;
  const inWholeChunks = Math.max(1, Math.floor(mostChannels / chunkSize)) * chunkSize;
  return [inGroups(channels, fitsOneRequest ? channels.length : inWholeChunks)];
}
