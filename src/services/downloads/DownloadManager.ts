import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';

/** Downloads, switched off: no device has a module for them. */
export class DownloadManager extends EventEmitter<Record<never, never>> {
  async initialize(): Promise<void> {
    if (!mw.configuration.isDownloadEnabled || mw.customer.isAnonymous) return;
    if (!mw.customer.currentDevice) throw new MWError(MWErrorType.ImproperConfiguration, 'No current device');
    throw new MWError(MWErrorType.NotImplemented, 'The device has no download module');
  }

  uninitialize(): void {
    this.clear();
  }
}
