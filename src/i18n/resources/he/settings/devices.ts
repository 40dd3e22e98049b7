import type { Translated } from '../../../textKeys';
import type { devices as english } from '../../en/settings/devices';

export const devices: Translated<typeof english> = {
  registeredDevices: 'מכשירים',
};
