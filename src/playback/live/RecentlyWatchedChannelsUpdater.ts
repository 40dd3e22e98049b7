import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import { isChannel, isEvent } from '../../model/media/guards';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlaybackController } from '../controller/PlaybackController';

const TAG = 'RecentlyWatchedChannelsUpdater';

type Playback = Pick<PlaybackController, 'getContentType' | 'getCurrentMedia' | 'isPCBlocked'>;

/** Adds the channel of one playback to the profile's recently watched ones, once, when it has been on for a while. */
export class RecentlyWatchedChannelsUpdater {
  private readonly timer = new Timer();
  private added = false;

  constructor(private readonly playbackController: Playback) {}

  schedule(): void {
    const delayMs = mw.configuration.addingRecentlyWatchedChannelDelay * SECOND_MS;
    if (this.timer.isRunning() || this.added || !delayMs || this.playbackController.isPCBlocked()) return;
    const contentType = this.playbackController.getContentType();
    if (contentType !== ContentType.LIVE && contentType !== ContentType.TSTV) return;
    this.timer.start(() => void this.addRecentlyWatchedChannel(), delayMs);
  }

  abort(): void {
    this.timer.stop();
  }

  private getCurrentChannelId(): string | undefined {
    const contentType = this.playbackController.getContentType();
    const media = this.playbackController.getCurrentMedia();
    if (contentType === ContentType.LIVE && isChannel(media)) return media.id;
    return contentType === ContentType.TSTV && isEvent(media) ? media.channelId : undefined;
  }

  private async addRecentlyWatchedChannel(): Promise<void> {
    const channelId = this.getCurrentChannelId();
    if (!channelId) return;
    const profile = mw.customer.currentProfile;
    if (!profile) {
      Log.warn(TAG, 'Unable to add recently watched channel - current profile is missing');
      return;
    }
    try {
      await profile.addRecentlyWatchedChannel(channelId);
      this.added = true;
    } catch (error) {
      Log.error(TAG, 'Failed to add recently watched channel - got error', error);
    }
  }
}
