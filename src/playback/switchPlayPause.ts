import { Log } from '../core/log';
import type { ParameterChange } from './playbackRecords';

interface PausablePlayer {
  getParameters(): { readonly playRate?: number } | undefined;
  isRewinding(): boolean;
  changeParameters(change: ParameterChange): Promise<unknown>;
}

/** During a rewind the key means "play from here". */
export function switchPlayPause(tag: string, player: PausablePlayer): void {
  const isPlaying = Boolean(player.getParameters()?.playRate) && !player.isRewinding();
  player.changeParameters({ playRate: isPlaying ? 0 : 1 }).then(
    (result) => Log.debug(tag, 'playPauseHandler: promise result:', result),
    (error: unknown) => Log.debug(tag, 'playPauseHandler: promise reject:', error),
  );
}
