import type { ChannelObject } from '../../model/media/ChannelObject';
import type { PlaybackStatus } from '../player/tune/SteadyPlayback';

/** What a channel shows in the picture's place. On big screens all but the last three are notices. */
export type PictureState = 'locked' | 'notBought' | 'gap' | 'failed' | 'tuning' | 'radio' | 'playing';

export function getPictureState(status: PlaybackStatus, channel: ChannelObject | undefined): PictureState {
  const { block, error, awaitsProgramme, forSale } = status;
  const isLocked = block?.blocked === true;
  // There is no stream, and nothing for parental control to hide but the pictures of an adult channel.
  if (error && awaitsProgramme && !forSale && !(isLocked && channel?.isBlocked())) return 'gap';
  // Before all others, whose banners would show what it hides.
  if (isLocked) return 'locked';
  if (error) return forSale ? 'notBought' : 'failed';
  if (!status.isReady) return 'tuning';
  return channel?.isRadio ? 'radio' : 'playing';
}
