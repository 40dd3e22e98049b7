import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import { isChannel, isEvent } from '../../model/media/guards';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlaybackCore } from '../controller/PlaybackCore';
import { isPreviewView } from '../PlayerViews';
import { PlayerEvent } from '../playerEvents';

/**
 * Adds the channel of a playback to the profile's recently watched ones, once, when it has been on for a while. Answers
 * what counts it from now on, for a preview that is opened.
 */
export function noteRecentlyWatched(playback: PlaybackCore): () => void {
  const timer = new Timer();
  let isDone = false;

  function count(): void {
    const delayMs = mw.configuration.addingRecentlyWatchedChannelDelay * SECOND_MS;
    if (timer.isRunning() || isDone || !delayMs) return;
    if (playback.output.isBlocked || isPreviewView(playback.stream.viewId) || !findChannelId(playback)) return;
    timer.start(() => void add(), delayMs);
  }

  async function add(): Promise<void> {
    const channelId = findChannelId(playback);
    const profile = mw.customer.currentProfile;
    if (!channelId || !profile) return;
    try {
      await profile.addRecentlyWatchedChannel(channelId);
      isDone = true;
    } catch (error) {
      Log.error('noteRecentlyWatched', 'Failed to add', channelId, error);
    }
  }

  playback.events.on(PlayerEvent.Ready, count);
  playback.events.on(PlayerEvent.VideoHidden, count);
  playback.events.on(PlayerEvent.StopRequested, () => {
    isDone = true;
    timer.stop();
  });
  return count;
}

/** None while live television is paused or wound back. */
function findChannelId({ contentType, currentMedia: media }: PlaybackCore): string | undefined {
  if (contentType === ContentType.LIVE && isChannel(media)) return media.id;
  return contentType === ContentType.TSTV && isEvent(media) ? media.channelId : undefined;
}
