import { boProxy } from '../../backoffice/core/boProxy';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { loadCode } from '../../core/loadCode';
import { mw } from '../../core/mw';
import type { Device } from '../../model/account/Device';
import type { DownloadObject } from '../../model/downloads/DownloadObject';
import type { DownloadEvents } from '../../model/downloads/downloadTypes';
import type { DownloadedTracks } from '../../platform/downloads';
import { platformServices } from '../../platform/platformServices';
import type { DeviceDownloads } from './DeviceDownloads';
import type { DownloadRequest, DownloadSession } from './downloadSession';

/** The titles on this device. Few viewers have any, so all but the door to them is loaded when one can. */
export class DownloadManager extends EventEmitter<DownloadEvents> {
  private downloads: DeviceDownloads | undefined;
  private run = 0;

  /** Nothing of downloads is shown where this is false. */
  get isAvailable(): boolean {
    return platformServices.downloads !== undefined && mw.configuration.isDownloadEnabled && !mw.customer.isAnonymous;
  }

  /** Ends when the device and the back office agree about what is there. */
  async initialize(): Promise<void> {
    if (!mw.configuration.isDownloadEnabled || mw.customer.isAnonymous) return;
    if (!mw.customer.currentDevice) throw new MWError(MWErrorType.ImproperConfiguration, 'No current device');
    const module = platformServices.downloads;
    if (!module) throw new MWError(MWErrorType.NotImplemented, 'The device has no download module');
    this.close();
    const { run } = this;
    const { DeviceDownloads } = await loadCode(import('./DeviceDownloads'));
    if (run !== this.run) return;
    this.downloads = new DeviceDownloads(module, this);
    await this.downloads.open();
  }

  uninitialize(): void {
    this.close();
    this.clear();
  }

  /** A title is on the device once, so its id is that of the download. */
  findDownload(mediaId: string): DownloadObject | undefined {
    return this.downloads?.find(mediaId);
  }

  async getDownloads(): Promise<readonly DownloadObject[]> {
    return this.require('getDownloads').getAll();
  }

  async createDownloadSession(request: DownloadRequest): Promise<DownloadSession> {
    return this.require('createDownloadSession').createSession(request);
  }

  /** Answers the id of the download. */
  async startDownload(session: DownloadSession, tracks: DownloadedTracks): Promise<string> {
    return this.require('startDownload').start(session, tracks);
  }

  async restartDownload(id: string): Promise<void> {
    return this.require('restartDownload').restart(id);
  }

  async removeDownloads(ids: readonly string[]): Promise<void> {
    return this.require('removeDownloads').remove(ids);
  }

  /** At the back office alone, and of any device of the account. */
  async deleteAllDownloads(device: Device): Promise<void> {
    if (mw.configuration.isDownloadEnabled) await boProxy.bo.deleteAllDownloads(device);
  }

  private close(): void {
    this.run++;
    this.downloads?.dispose();
    this.downloads = undefined;
  }

  private require(operation: string): DeviceDownloads {
    if (this.downloads) return this.downloads;
    throw new MWError(MWErrorType.NotSupported, `${operation} is not supported on this device`);
  }
}
