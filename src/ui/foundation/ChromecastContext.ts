import { createContext, useContext } from 'react';
import { ChromecastConnectionState } from '../../model/media/mediaTypes';
import type { CastDevice } from '../../platform/cast';

const { Disconnected, Connecting, Connected, MediaConnecting, MediaConnected } = ChromecastConnectionState;

/** What the layout of every screen must know. `useCast` of the player's family has the rest. */
export interface ChromecastContextValue {
  readonly connectionState: Readonly<Record<'current' | 'previous', ChromecastConnectionState>>;
  readonly availableDevices: readonly CastDevice[];
  /** 0 while it is hidden. */
  readonly remoteControlHeight: number;
}

/** Where casting isn't supported nobody provides it, and it stays disconnected. */
export const ChromecastContext = createContext<ChromecastContextValue>({
  connectionState: { current: Disconnected, previous: Disconnected },
  availableDevices: [],
  remoteControlHeight: 0,
});

export function useIsChromecastStatusBarVisible(): boolean {
  const { current } = useContext(ChromecastContext).connectionState;
  return current === Connecting || current === MediaConnecting;
}

export function useIsChromecastRemoteControlVisible(): boolean {
  return useContext(ChromecastContext).connectionState.current === MediaConnected;
}

export function useIsChromecastFloatingButtonVisible(): boolean {
  const { connectionState, availableDevices } = useContext(ChromecastContext);
  return (
    (connectionState.current === Connected || connectionState.current === Disconnected) && availableDevices.length > 0
  );
}
