import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { IconType } from '../../../ui/kit/icon/IconType';

const { Disconnected, Connecting } = ChromecastConnectionState;

/** Of a button that leads to the receivers. */
export function getCastIcon(state: ChromecastConnectionState): IconType {
  if (state === Disconnected) return IconType.CastDisconnected;
  return state === Connecting ? IconType.CastConnecting : IconType.CastConnected;
}
