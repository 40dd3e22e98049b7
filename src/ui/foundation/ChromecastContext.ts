import { createContext, useContext } from 'react';
import { doNothing } from '../../core/stableDefaults';
import type { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import type { ContentType } from '../../model/media/mediaTypes';
import { ChromecastConnectionState } from '../../model/media/mediaTypes';
import type { CastDevice, CastLimitations } from '../../platform/cast';

const { Disconnected, Connecting, Connected, MediaConnecting, MediaConnected } = ChromecastConnectionState;

export interface ChromecastState {
  readonly connectionState: Readonly<Record<'current' | 'previous', ChromecastConnectionState>>;
  readonly availableDevices: readonly CastDevice[];
  readonly currentDevice?: CastDevice;
  /** What was last given to casting, or is about to be. */
  readonly media?: MediaObject;
  /** The programme that a cast channel shows. */
  readonly event?: EventObject;
  readonly playbackLimitations?: CastLimitations;
  readonly isPaused: boolean;
  readonly hasFailed: boolean;
  readonly isDeviceListPopupVisible: boolean;
  readonly isDisconnectPopupVisible: boolean;
  /** 0 while it is hidden. */
  readonly remoteControlHeight: number;
}

export interface ChromecastActions {
  setMediaContext(media: MediaObject): void;
  castMedia(media: MediaObject, position?: number, contentType?: ContentType): void;
  stopCastingMedia(): void;
  /** The media of the context, from that second on, as soon as a receiver is connected. */
  castAfterConnecting(position: number): void;
  clearCastAfterConnectingRequest(): void;
  showDeviceListPopup(): void;
  hideDeviceListPopup(): void;
  showDisconnectPopup(): void;
  hideDisconnectPopup(): void;
  hideErrorPopup(): void;
  setRemoteControlHeight(height: number): void;
}

export type ChromecastContextValue = ChromecastState & ChromecastActions;

/** Where casting isn't supported nobody provides another one, and it stays disconnected. */
export const noChromecast: ChromecastContextValue = {
  connectionState: { current: Disconnected, previous: Disconnected },
  availableDevices: [],
  isPaused: false,
  hasFailed: false,
  isDeviceListPopupVisible: false,
  isDisconnectPopupVisible: false,
  remoteControlHeight: 0,
  setMediaContext: doNothing,
  castMedia: doNothing,
  stopCastingMedia: doNothing,
  castAfterConnecting: doNothing,
  clearCastAfterConnectingRequest: doNothing,
  showDeviceListPopup: doNothing,
  hideDeviceListPopup: doNothing,
  showDisconnectPopup: doNothing,
  hideDisconnectPopup: doNothing,
  hideErrorPopup: doNothing,
  setRemoteControlHeight: doNothing,
};

export const ChromecastContext = createContext(noChromecast);

export function isReceiverConnected({ connectionState: { current } }: ChromecastState): boolean {
  return current === Connected || current === MediaConnecting || current === MediaConnected;
}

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
