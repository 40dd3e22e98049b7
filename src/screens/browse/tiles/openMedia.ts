import { AppRoutes } from '../../../core/AppRoutes';
import { notSupported } from '../../../core/errors';
import { Log } from '../../../core/log';
import {
  isChannel,
  isEvent,
  isLiveEvent,
  isSeason,
  isSeriesRecording,
  isSingleRecording,
  isTitle,
} from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { MediaType } from '../../../model/media/mediaTypes';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import { ContentLocation } from '../../../playback/playerEvents';
import {
  navigateToZapper,
  openChannelDetails,
  openMediaDetails,
  openMediaPlayer,
  openRecordingsFolder,
} from '../../../ui/frame/navigation/destinations';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { findScreen } from '../../../ui/frame/screenTable';
import type { Swimlane } from '../data/Swimlane';

interface TileContext extends Partial<Pick<Swimlane, 'isOnNow' | 'isPlayedDirectly'>> {
  readonly contentLocation?: string;
}

/**
 * What a press on a tile does: it tells about the item. A build without the screen for that plays the item instead, and
 * throws `NotSupported` where that can't be done.
 */
export function openMedia(navigation: AppNavigation, media: MediaObject, context: TileContext = {}): void {
  if (context.isPlayedDirectly || !findScreen(getDetailsRoute(media))) playMedia(navigation, media, context);
  else openDetails(navigation, media, context);
}

/** The channel on which a tile's media is on air. */
export function findLiveChannelId(media: MediaObject, { isOnNow }: TileContext): string | undefined {
  if (isChannel(media)) return media.id;
  // In an "on now" row the tile of a programme that has ended shows the one that followed it.
  return isEvent(media) && (media.isNow || (isOnNow && media.isPast)) ? media.channelId : undefined;
}

function playMedia(navigation: AppNavigation, media: MediaObject, context: TileContext): void {
  const channelId = findLiveChannelId(media, context);
  const isOnDemand = isEvent(media) ? media.hasTstv : !isLiveEvent(media);
  if (channelId !== undefined) navigateToZapper(navigation, { channelId });
  else if (isOnDemand) openMediaPlayer(navigation, media);
  else throw notSupported(`Opening the details of ${media}`);
}

function getDetailsRoute(media: MediaObject): AppRoutes {
  if (isChannel(media)) return AppRoutes.ChannelDetail;
  return isSeriesRecording(media) ? AppRoutes.RecordingsFolder : AppRoutes.MediaDetail;
}

function openDetails(navigation: AppNavigation, media: MediaObject, context: TileContext): void {
  const { contentLocation = ContentLocation.Other } = context;
  const { id, vendor } = media;
  if (isChannel(media)) {
    openChannelDetails(navigation, id, contentLocation);
  } else if (isSeriesRecording(media)) {
    openRecordingsFolder(navigation, media, RecordingStatus.Recorded);
  } else if (!isSeason(media)) {
    const subject = findAiring(media) ?? media;
    openMediaDetails(navigation, subject.id, subject.getType(), contentLocation, subject.vendor);
  } else if (media.parentSeriesId) {
    openMediaDetails(navigation, media.parentSeriesId, MediaType.Series, contentLocation, vendor, id);
  } else {
    Log.error('SeasonTile', 'onPress: missing parent series ID in season', id);
  }
}

/** What a recording recorded, or when a title of the guide is on. */
function findAiring(media: MediaObject) {
  return isSingleRecording(media) ? media.event : isTitle(media) ? media.events[0] : undefined;
}
