import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { deviceInfo } from './deviceInfo';

/** Holds the id by which the back office knows this device. There is one only between a sign-in and the teardown. */
export class DeviceManager {
  private static instance?: DeviceManager;
  private deviceId: string | null = null;
  private castId: string | null = null;

  static getInstance(): DeviceManager {
    DeviceManager.instance ??= new DeviceManager();
    return DeviceManager.instance;
  }

  setId(id: string): void {
    this.deviceId = id;
  }

  getId(): string {
    if (this.deviceId) return this.deviceId;
    Log.error('DeviceManager', 'getId: no deviceId');
    throw new MWError(MWErrorType.UnknownError, 'The device has no id before a sign-in');
  }

  setCastId(id: string): void {
    this.castId = id;
  }

  /** Only a cast receiver has one. */
  getCastId(): string | null {
    return this.castId;
  }

  getDeviceName(): string {
    return deviceInfo.getDeviceName();
  }

  unintialize(): void {
    DeviceManager.instance = undefined;
  }
}
