import { useEffect } from 'react';
import { mw } from '../../core/mw';
import { debounce } from '../../core/timers';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { findDirection } from '../../ui/kit/input/findDirection';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';

const LINGER_MS = 1000;

/** Reads ahead the channel on which the focus lingers, so that OK finds its ticket and its manifest at hand. */
export function useChannelPreload(channelId: string | undefined): void {
  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => {
    if (!channelId || !isScreenFocused) return;
    const preload = debounce(() => mw.players.main.preload(mw.catalog.getChannelById(channelId)), LINGER_MS);
    const stopListening = nativeActionEmitter.on('NativeActionEvent', ({ action }) => {
      if (!findDirection(action)) return;
      // Keeping a live manifest fresh would take frames from the moving focus.
      mw.players.main.preload();
      preload();
    });
    preload();
    // What has been read stays: leaving the screen is what it was read for.
    return () => {
      stopListening();
      preload.abort();
    };
  }, [channelId, isScreenFocused]);
}
