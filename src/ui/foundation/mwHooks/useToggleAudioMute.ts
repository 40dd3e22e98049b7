import { useSyncExternalStore } from 'react';
import { EventEmitter } from '../../../core/EventEmitter';
import { KeyedQueue } from '../../../core/KeyedQueue';
import { mw } from '../../../core/mw';
import { isAnyBrowser } from '../../../platform/flags';
import { useFunction } from '../hooks/useFunction';

/** Browsers refuse to start a sound that the viewer didn't ask for. */
export const shouldForceAudioMuted = isAnyBrowser;

/** The viewer's choice holds for every preview until the end of the run. */
let chosenMuted: boolean | undefined;
const choices = new EventEmitter<{ change: [] }>();
const subscribe = (onChange: () => void) => choices.on('change', onChange);
const playerTurns = new KeyedQueue();

/** The sound of a preview on the main player. `toggleAudioMute` rejects when the player does. */
export function useToggleAudioMute(defaultMuted: boolean) {
  const isMuted = useFunction(() => chosenMuted ?? defaultMuted);

  /** To be called when a preview has started: the viewer may have chosen meanwhile. */
  const applyAudioMute = useFunction(async () => {
    const player = mw.players.inUse.main;
    if (!player?.isPlayerInitialized()) return;
    await playerTurns.run('', async () => {
      if (player.isPlayerInitialized() && player.isAudioMuted() !== isMuted()) await player.setAudioMuted(isMuted());
    });
  });

  const toggleAudioMute = useFunction(() => {
    chosenMuted = !isMuted();
    choices.notify('change');
    return applyAudioMute();
  });

  return { audioMuted: useSyncExternalStore(subscribe, isMuted), toggleAudioMute, applyAudioMute };
}
