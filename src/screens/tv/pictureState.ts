import type { ChannelObject } from '../../model/media/ChannelObject';
import type { PlaybackStatus } from '../player/tune/SteadyPlayback';

/** What a channel shows in the picture's place. On big screens all but the last three are notices. */
export type PictureState = 'locked' | 'notBought' | 'gap' | 'failed' | 'tuning' | 'radio' | 'playing';

export function getPictureState(status: PlaybackStatus, channel: ChannelObject | undefined): PictureState {
  // Before all others, whose banners would show what it hides.
  if (status.block?.blocked) return 'locked';
  if (status.error) {
    if (status.forSale) return 'notBought';
    return status.awaitsProgramme && channel?.isFast ? 'gap' : 'failed';
  }
  if (!status.isReady) return 'tuning';
  return channel?.isRadio ? 'radio' : 'playing';
}
