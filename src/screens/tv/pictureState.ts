import type { ChannelObject } from '../../model/media/ChannelObject';
import type { PlaybackStatus } from '../player/tune/SteadyPlayback';

/** What a channel shows in the picture's place. On big screens all but the last three are notices. */
export type PictureState = 'locked' | 'notBought' | 'gap' | 'failed' | 'tuning' | 'radio' | 'playing';

export function getPictureState(status: PlaybackStatus, channel: ChannelObject | undefined): PictureState {
  const { block, error, awaitsProgramme, forSale } = status;
  // There is no stream, and nothing for parental control to hide.
  if (error && awaitsProgramme && !forSale) return 'gap';
  // Before all others, whose banners would show what it hides.
  if (block?.blocked) return 'locked';
  if (error) return forSale ? 'notBought' : 'failed';
  if (!status.isReady) return 'tuning';
  return channel?.isRadio ? 'radio' : 'playing';
}
