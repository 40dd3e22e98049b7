import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../backoffice/core/boProxy';
import type { Unsubscribe } from '../../core/EventEmitter';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Device } from '../../model/account/Device';
import { DeviceManager } from '../../platform/DeviceManager';
import { notificationsModule } from '../system/notificationsModule';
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

  async registerDevice(): Promise<void> {
    Log.info(TAG, this.currentDevice ? 'There is no need to register a device' : 'Registering a device');
    if (!this.currentDevice) {
      try {
        const deviceManager = DeviceManager.getInstance();
        const device = new Device(deviceManager.getId(), deviceManager.getDeviceName());
        const { bo } = boProxy;
        if (mw.configuration.pushNotificationsEnabled) {
          device.externalNotificationSystemDeviceId = await this.getNotificationToken();
        }
        await bo.registerDevice(device);
        this.currentDevice = device;
      } catch (error) {
        Log.error(TAG, 'Register device failed:', error);
        this.notifyRegistrationFailure(error);
        throw error;
      }
    }
    this.notify(CustomerEvent.DeviceRegistered);
  }

  /** Null also when the list can't be had: registering again does no harm. */
  async getCurrentDevice(): Promise<Device | null> {
    const deviceId = DeviceManager.getInstance().getId();
    try {
      return (await boProxy.bo.getDevices()).find((device) => device.id === deviceId) ?? null;
    } catch (error) {
      Log.error(TAG, 'Getting device id failed:', error);
      return null;
    }
  }

  getRegisteredDevices(): Promise<Device[]> {
    return boProxy.bo.getDevices();
  }

  unregisterDevices(devices: readonly Device[], pin?: string): Promise<void> {
    return boProxy.bo.unregisterDevices(devices, pin);
  }

  /** Never rejects. */
  async getNotificationToken(): Promise<string | undefined> {
    try {
      const token = await notificationsModule.getToken();
      if (token) return token;
      Log.warn(TAG, 'getNotificationToken: token is empty');
    } catch (error) {
      Log.error(TAG, 'getNotificationToken: error while retrieving notifications token', error);
    }
    return undefined;
  }

  /** Never rejects. A new device sends its token with its registration instead. */
  async updateDeviceNotificationId(): Promise<void> {
    const token = await this.getNotificationToken();
    const device = this.currentDevice;
    if (!token) return;
    if (!device) return Log.info(TAG, 'updateNotificationId: currentDevice is not set');
    if (device.externalNotificationSystemDeviceId === token) return;
    Log.debug(TAG, 'updateNotificationId: the token is updated');
    await boProxy.bo
      .updateDeviceNotificationId(device, token)
      .catch((error) => Log.error(TAG, 'updateNotificationId: error', error));
  }

  private notifyRegistrationFailure(error: unknown): void {
    if (isErrorOfType(error, MWErrorType.TooManyDevices)) this.notify(CustomerEvent.TooManyDevices);
    else if (isErrorOfType(error, MWErrorType.TooManyDeviceSwaps)) this.notify(CustomerEvent.TooManyDeviceSwaps);
    else this.notify(CustomerEvent.FailedToRegisterNewDevice, MWError.fromUnknown(error));
  }
}
