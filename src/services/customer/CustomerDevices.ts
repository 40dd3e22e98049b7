import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../backoffice/core/boProxy';
import type { Unsubscribe } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { Device } from '../../model/account/Device';
import { DeviceManager } from '../../platform/DeviceManager';
import { CustomerAccount } from './CustomerAccount';
import { CustomerEvent } from './customerEvents';

const TAG = 'Customer';

/** The devices of the account, and the place of this one among them. */
export abstract class CustomerDevices extends CustomerAccount {
  /** Null while the back office doesn't know this device. */
  currentDevice: Device | null = null;
  protected disconnectListeners?: Unsubscribe;

  connectListeners(): void {
    this.disconnectListeners?.();
    this.disconnectListeners = mw.bo.on(BackOfficeEvent.DeviceUnregistered, () => {
      this.currentDevice = null;
      this.notify(CustomerEvent.DeviceUnregistered);
    });
  }

  /** Null also when the list can't be had. */
  async getCurrentDevice(): Promise<Device | null> {
    const deviceId = DeviceManager.getInstance().getId();
    try {
      return (await boProxy.bo.getDevices()).find((device) => device.id === deviceId) ?? null;
    } catch (error) {
      Log.error(TAG, 'Getting device id failed:', error);
      return null;
    }
  }
}
