import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { Download, MediaDescription } from '../../model/downloads/downloadTypes';
import type { MediaObject } from '../../model/media/MediaObject';
import type { Playable } from '../../model/media/Playable';

interface DownloadRequest {
  readonly media: MediaObject;
  readonly playable: Playable;
}

export interface DownloadSession extends DownloadRequest {
  /** Under which the back office knows the download. */
  readonly id: string;
}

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

  async getDownloadForMediaId(mediaId: string): Promise<Download> {
    throw new MWError(MWErrorType.InvalidParameter, `No download for given media id ${mediaId}`);
  }

  createDownloadSession(_request: DownloadRequest): Promise<DownloadSession> {
    return refuse('createDownloadSession');
  }

  startDownload(_session: DownloadSession, _tracks: MediaDescription): Promise<string> {
    return refuse('startDownload');
  }

  restartDownload(_id: string): Promise<void> {
    return refuse('restartDownload');
  }
}

function refuse(operation: string): Promise<never> {
  return Promise.reject(new MWError(MWErrorType.NotSupported, `${operation} is not supported on this device`));
}
