import { doNothing } from '../../../core/stableDefaults';
import type { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { ContentType } from '../../../model/media/mediaTypes';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import type { CastDevice, CastLimitations } from '../../../platform/cast';
import type { ChromecastContextValue } from '../../../ui/foundation/ChromecastContext';

const { Disconnected, Connected, MediaConnecting, MediaConnected } = ChromecastConnectionState;

export interface ChromecastState extends ChromecastContextValue {
  readonly currentDevice?: CastDevice;
  /** What the receiver plays, or is loading. */
  readonly media?: MediaObject;
  /** The programme that a cast channel shows. */
  readonly event?: EventObject;
  readonly playbackLimitations?: CastLimitations;
  readonly isPaused: boolean;
  readonly hasFailed: boolean;
  readonly isDeviceListPopupVisible: boolean;
  readonly isDisconnectPopupVisible: boolean;
}

export interface ChromecastActions {
  castMedia(media: MediaObject, position?: number, contentType?: ContentType): void;
  stopCastingMedia(): void;
  /** From that second on, as soon as a receiver is connected. */
  castAfterConnecting(media: MediaObject, position: number): void;
  clearCastAfterConnectingRequest(): void;
  showDeviceListPopup(): void;
  hideDeviceListPopup(): void;
  showDisconnectPopup(): void;
  hideDisconnectPopup(): void;
  hideErrorPopup(): void;
  setRemoteControlHeight(height: number): void;
}

export type Cast = ChromecastState & ChromecastActions;

/** Where casting isn't supported it stays so. */
export const noCast: Cast = {
  connectionState: { current: Disconnected, previous: Disconnected },
  availableDevices: [],
  isPaused: false,
  hasFailed: false,
  isDeviceListPopupVisible: false,
  isDisconnectPopupVisible: false,
  remoteControlHeight: 0,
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

export function isReceiverConnected({ connectionState: { current } }: ChromecastState): boolean {
  return current === Connected || current === MediaConnecting || current === MediaConnected;
}
