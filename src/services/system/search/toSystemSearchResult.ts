/*
 * Turns the lists found by a search into the plain items that the device is sent. A group that is
 * missing becomes an empty list, so the answer has all four lists whatever was searched. Picture
 * addresses come from mw.catalog.
 */
import { mw } from '../../../core/mw';
import { isSeries } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findMetadata } from '../../../model/media/mediaDescription';
import { getMediaDuration } from '../../../model/media/mediaDuration';
import { ContentType } from '../../../model/media/mediaTypes';
import { PictureType } from '../../../model/pictures/Picture';
import type { SystemSearchItem, SystemSearchResult } from '../../../platform/nativeSystem';

export type SearchGroups = {
  [Group in 'channel' | 'vod' | 'epgNow' | 'epgFuture' | 'epgPast' | 'epgPvr']?: readonly MediaObject[];
};

const POSTER_SIZE = { width: 480, height: 640 };
/**
 * Stands in productionYear when a media has no metadata, or no year in it.
 */
const UNKNOWN_YEAR = -1;

function toItems(list: readonly MediaObject[] = [], contentType: ContentType): SystemSearchItem[] {
  return list.map((media) => ({
    id: media.id,
    name: media.name,
    isSeries: isSeries(media),
    duration: isSeries(media) ? 0 : getMediaDuration(media, contentType),
    poster: mw.catalog.getPictureUrl({ media, type: PictureType.Vertical, size: POSTER_SIZE }),
    productionYear: findMetadata(media)?.productionYear ?? UNKNOWN_YEAR,
    isBlocked: media.isBlocked(),
  }));
}

export function toSystemSearchResult(groups: SearchGroups): SystemSearchResult {
  // The programme groups become one event list in the order now, future, past, without being
  // sorted again: epgNow [x] and epgPast [y] give [x, y].
  const { epgNow = [], epgFuture = [], epgPast = [] } = groups;
  return {
    title: toItems(groups.vod, ContentType.VOD),
    event: toItems([...epgNow, ...epgFuture, ...epgPast], ContentType.LIVE),
    channel: toItems(groups.channel, ContentType.UNKNOWN),
    recording: toItems(groups.epgPvr, ContentType.NPVR),
  };
}
