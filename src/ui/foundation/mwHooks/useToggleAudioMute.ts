import { useSyncExternalStore } from 'react';
import { EventEmitter } from '../../../core/EventEmitter';
import { KeyedQueue } from '../../../core/KeyedQueue';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isAnyBrowser } from '../../../platform/flags';
import { PlayerEvent } from '../../../playback/playerEvents';
import { useFunction } from '../hooks/useFunction';
import { useIsScreenFocused } from '../navigation/useIsScreenFocused';
import { useServiceListener } from './useServiceListener';

/** Browsers refuse to start a sound that the viewer didn't ask for. */
export const shouldForceAudioMuted = isAnyBrowser;

/** The viewer's choice holds for every preview until the end of the run. */
let chosenMuted: boolean | undefined;
const choices = new EventEmitter<{ change: [] }>();
const subscribe = (onChange: () => void) => choices.on('change', onChange);
const playerTurns = new KeyedQueue();

/** The sound of a preview on the main player. `toggleAudioMute` rejects when the player does. */
export function useToggleAudioMute(enabled: boolean, defaultMuted: boolean) {
  const { isScreenFocused } = useIsScreenFocused();
  const isMuted = useFunction(() => chosenMuted ?? defaultMuted);

  const applyInTurn = async () => {
    const player = mw.players.main;
    if (!player.isPlayerInitialized()) return;
    await playerTurns.run('', async () => {
      if (player.isPlayerInitialized() && player.isAudioMuted() !== isMuted()) await player.setAudioMuted(isMuted());
    });
  };

  const toggleAudioMute = useFunction(() => {
    chosenMuted = !isMuted();
    choices.notify('change');
    return applyInTurn();
  });

  useServiceListener(
    PlayerEvent.Ready,
    () => applyInTurn().catch((error) => Log.error('useToggleAudioMute', 'Failed to set the sound', error)),
    () => mw.players.main,
    enabled && isScreenFocused,
  );

  return { audioMuted: useSyncExternalStore(subscribe, isMuted), toggleAudioMute };
}
