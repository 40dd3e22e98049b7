import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';

const logFailure = (error: unknown) => Log.error('MediaPlayer', 'The player refused to change the sound', error);

/** Sound that was turned down to nothing is heard again at its loudest. */
export function toggleMute(): void {
  const player = mw.players.main;
  const isMuted = player.isAudioMuted();
  if (isMuted && player.getVolume() === 0) player.setVolume(1).catch(logFailure);
  player.setAudioMuted(!isMuted).catch(logFailure);
}
