import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { useCast } from './castLink';

const { bottom, height } = laterDimensions.chromecast.floatingButton;

/** How far the button, the status and the remote control for receivers reach above the tab bar. */
export function useCastControlsHeight(): number {
  const { availableDevices, currentDevice, remoteControlHeight } = useCast();
  if (!currentDevice && availableDevices.length === 0) return 0;
  return remoteControlHeight || bottom + height;
}
