import { useEffect, useRef } from 'react';
import { mw } from '../../../core/mw';
import { doNothing } from '../../../core/stableDefaults';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { isReceiverConnected } from './cast';
import { useCast } from './castLink';

const { Connecting, MediaConnecting } = ChromecastConnectionState;

/** What a cast button does; without a receiver there is none. `prepare` is called before the viewer chooses one. */
export function useCastButton(prepare: () => void = doNothing): (() => void) | undefined {
  const cast = useCast();
  const isConnected = isReceiverConnected(cast);
  const press = useFunction(() => {
    if (isConnected) {
      cast.showDisconnectPopup();
      return;
    }
    prepare();
    cast.showDeviceListPopup();
  });
  return isConnected || cast.availableDevices.length > 0 ? press : undefined;
}

/** The same for a player. `onCast` is called when a receiver takes over what plays here. */
export function useCastHandler(media: MediaObject, onCast: () => void): (() => void) | undefined {
  const cast = useCast();
  const { current } = cast.connectionState;
  const isAsked = useRef(false);

  const requestPlayback = useFunction(() => {
    const { position = 0, beginPosition } = mw.players.main.getParameters();
    cast.castAfterConnecting(media, Math.max(0, position - beginPosition));
  });
  const handOver = useFunction(onCast);
  useEffect(() => {
    if (!isAsked.current) return;
    // The viewer has watched on meanwhile.
    if (current === Connecting) requestPlayback();
    if (current !== MediaConnecting) return;
    isAsked.current = false;
    handOver();
  }, [current, requestPlayback, handOver]);

  return useCastButton(() => {
    isAsked.current = true;
    requestPlayback();
  });
}
