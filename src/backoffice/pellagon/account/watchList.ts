import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { idOf } from '../../../core/lenient';
import { unique } from '../../../core/lists';
import { isSeries, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findEpisode } from '../../../model/media/mediaParts';
import { MediaType } from '../../../model/media/mediaTypes';
import type { WatchListEntry } from '../../core/adapter/ViewingOperations';
import { mediaFromJson } from '../mappers/titleMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { askForAll } from '../transport/askForAll';

/** The account has one, for all profiles. */
export async function getWatchList(adapter: PellagonAdapter): Promise<MediaObject[]> {
  const vodMedia = await fetchEntries(adapter);
  adapter.series.note({ vodMedia });
  return mediaFromJson({ vodMedia }, adapter.configuration.ratingScale);
}

/** An episode is held as its series. */
export function getWatchlistMediaInfo(media: MediaObject): WatchListEntry {
  const episode = findEpisode(media);
  const vendor = isTitle(media) || isSeries(media) ? media.vendor : '';
  if (episode) return { mediaType: MediaType.Series, mediaId: episode.seriesId, vendor };
  if (isSeries(media)) return { mediaType: MediaType.Series, mediaId: media.parentSeriesId || media.id, vendor };
  const parentId = isTitle(media) && media.isTrailer ? media.parentId : undefined;
  return { mediaType: media.getType(), mediaId: parentId || media.id, vendor };
}

export async function addMediaToWatchList(adapter: PellagonAdapter, media: MediaObject): Promise<void> {
  const { mediaType, mediaId: id, vendor } = requireOnDemand(media);
  const work = async () => {
    const title = mediaType === MediaType.Series ? await adapter.series.getStandIn({ id, vendor }) : id;
    await adapter.commands.ask(command('vod_fave', vendor, title, true));
  };
  await adapter.writer.send({ entry: 'watch list', work });
}

/** The list knows a series by one of its episodes, and takes no other for it. */
export async function removeMediaFromWatchList(adapter: PellagonAdapter, media: readonly MediaObject[]): Promise<void> {
  const entries = unique(media.map(requireOnDemand), 'mediaId');
  const hasSeries = entries.some(({ mediaType }) => mediaType === MediaType.Series);
  const work = async () => {
    const listed = hasSeries ? await fetchEntries(adapter) : [];
    const removals = entries.map(({ mediaType, mediaId, vendor }) => {
      const standIn = listed.find(({ seriesID }) => mediaType === MediaType.Series && idOf(seriesID) === mediaId);
      return command('vod_fave', vendor, standIn ? idOf(standIn.id) : mediaId, false);
    });
    await Promise.all(removals.map((removal) => adapter.commands.ask(removal)));
  };
  await adapter.writer.send({ entry: 'watch list', work });
}

function fetchEntries({ commands }: PellagonAdapter): Promise<readonly Fields[]> {
  return askForAll(commands, (page) => command('vod_special_media', page));
}

function requireOnDemand(media: MediaObject): WatchListEntry {
  const entry = getWatchlistMediaInfo(media);
  if (entry.vendor && (isTitle(media) || isSeries(media))) return entry;
  throw new MWError(MWErrorType.InvalidParameter, `The watch list takes no ${media.getType()}`);
}
