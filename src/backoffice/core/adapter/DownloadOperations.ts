import type { Device } from '../../../model/account/Device';

export enum BODownloadStatus {
  Approved = 'APPROVED',
  Unapproved = 'UNAPPROVED',
}

export interface BODownload {
  readonly assetId: string;
  readonly status: BODownloadStatus;
}

export interface DownloadOperations {
  getDownloadsList(device: Device): Promise<BODownload[]>;
  /** Answers the id of the download. */
  startDownload(mediaId: string): Promise<string>;
  /** Fails with `HttpConflict` when it is approved already. */
  approveDownload(downloadId: string): Promise<void>;
  deleteDownloads(device: Device, downloadIds: readonly string[]): Promise<void>;
  deleteAllDownloads(device: Device): Promise<void>;
}
