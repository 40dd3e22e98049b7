import { ComponentType } from '../../../cms/componentTypes';
import { isApplicationsComponent } from '../../../cms/specialRows';
import { AppRoutes } from '../../../core/AppRoutes';
import { notSupported } from '../../../core/errors';
import { Log } from '../../../core/log';
import {
  isChannel,
  isEvent,
  isLiveEvent,
  isReel,
  isSeason,
  isSeriesRecording,
  isTitle,
} from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleType } from '../../../model/media/mediaTypes';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import {
  navigateToZapper,
  openChannelDetails,
  openMediaDetails,
  openRecordingsFolder,
  openReelScreen,
  openSeasonDetails,
} from '../../../ui/frame/navigation/destinations';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { ViewMode } from '../../../ui/frame/navigation/ViewMode';
import { BookmarkHandling } from '../../../ui/frame/PlayRequest';
import { ports } from '../../../ui/frame/ports';
import { findScreen } from '../../../ui/frame/screenTable';
import type { Swimlane } from '../data/Swimlane';
import { chooseSource } from '../popups/chooseSource';
import { findAiring, findLiveChannelId } from './useAiring';

interface TileContext extends Partial<Pick<Swimlane, 'component' | 'isOnNow' | 'isPlayedDirectly'>> {
  readonly contentLocation: string;
}

/**
 * What a press on a tile does: it tells about the item, or plays it where the row says so and that can be done. A build
 * without the screen for details always plays, and rejects with `NotSupported` where that can't be done.
 */
export async function openMedia(navigation: AppNavigation, media: MediaObject, context: TileContext): Promise<void> {
  const showings = isTitle(media) && media.type === TitleType.EPG ? media.events : [];
  const sources = isTitle(media) && media.contents.length > 0 ? [media, ...showings] : showings;
  const subject = showings.length > 0 ? await chooseSource(sources) : findShown(media, context);
  if (!subject) return;
  if (!findScreen(getDetailsRoute(subject))) return playMedia(navigation, subject, context);
  if (context.isPlayedDirectly) {
    try {
      return await playMedia(navigation, subject, context);
    } catch (error) {
      Log.info('MediaTile', error);
    }
  }
  openDetails(navigation, subject, context.contentLocation);
}

/**
 * In an "on now" row the tile of a programme that has ended shows the next one, or else its channel. A row may also show
 * channels for what is on them.
 */
function findShown(media: MediaObject, { isOnNow, component }: TileContext): MediaObject {
  if (isChannel(media) && component?.type !== ComponentType.SwimlaneChannels) return media;
  const { event, channel } = findAiring(media, isOnNow);
  return event ?? channel ?? media;
}

async function playMedia(navigation: AppNavigation, media: MediaObject, context: TileContext): Promise<void> {
  const { contentLocation, isPlayedDirectly: directly } = context;
  const channelId = findLiveChannelId(media, context);
  if (channelId !== undefined) {
    return navigateToZapper(navigation, { channelId, contentLocation, viewMode: ViewMode.OneChannelEpg });
  }
  if (directly) {
    const opensLink = context.component && isApplicationsComponent(context.component);
    return ports.play({ navigation, media, contentLocation, directly, opensLink });
  }
  if (isEvent(media) ? !media.hasTstv : isLiveEvent(media)) throw notSupported(`Opening the details of ${media}`);
  // The player opens at once, and finds out by itself what the viewer may watch.
  const atOnce = { bookmarkHandling: BookmarkHandling.StartFromBookmark, entitlementVerificationEnabled: false };
  await ports.play({ navigation, media, contentLocation, ...atOnce });
}

function getDetailsRoute(media: MediaObject): AppRoutes {
  if (isChannel(media)) return AppRoutes.ChannelDetail;
  if (isReel(media)) return AppRoutes.Reel;
  return isSeriesRecording(media) ? AppRoutes.RecordingsFolder : AppRoutes.MediaDetail;
}

/** The screen that tells about an item, by its kind. */
function openDetails(navigation: AppNavigation, media: MediaObject, contentLocation: string): void {
  if (isChannel(media)) {
    openChannelDetails(navigation, media.id, contentLocation);
  } else if (isReel(media)) {
    openReelScreen(navigation, media.id);
  } else if (isSeriesRecording(media)) {
    openRecordingsFolder(navigation, media, RecordingStatus.Recorded);
  } else if (!isSeason(media)) {
    openMediaDetails(navigation, media, contentLocation);
  } else if (media.parentSeriesId) {
    openSeasonDetails(navigation, media, contentLocation);
  } else {
    throw notSupported(`The season ${media.id} without its series`);
  }
}
