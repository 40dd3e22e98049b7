import type { DownloadChange, DownloadStatus } from '../../platform/downloads';
import type { MediaType } from '../media/mediaTypes';

export enum DownloadsFilter {
  All = 'All',
  Completed = 'Completed',
  Failed = 'Failed',
}

/**
 * The failures after which the approval of a download is tried again. They are texts, so that none is taken for a code
 * of the device, and equal their names, so that `code in RetryApprovalErrorType` tells whether to try again.
 */
export enum RetryApprovalErrorType {
  HttpTimeout = 'HttpTimeout',
  NetworkNoConnection = 'NetworkNoConnection',
  NetworkRequestFailed = 'NetworkRequestFailed',
  BOInvalidAuthentication = 'BOInvalidAuthentication',
}

/** What tells a record of the download manager from a media record. */
export interface Download {
  readonly id: string;
  readonly mediaId: string;
  readonly status: DownloadStatus;
  getType(): MediaType.Download;
  isPlayable(): boolean;
  /** The thumbnail that is stored with it, as a data address; empty without one. */
  getImageURISource(): { readonly uri: string; readonly width: number; readonly height: number };
}

export enum DownloadEvent {
  /** Whatever was known before may have changed. */
  Initialized = 'initialized',
  /** Also of its progress. */
  DownloadChanged = 'downloadChanged',
  DownloadRemoved = 'downloadRemoved',
  DeviceStorageLow = 'deviceStorageLow',
}

export interface DownloadEvents {
  [DownloadEvent.Initialized]: [];
  [DownloadEvent.DownloadChanged]: [change: DownloadChange];
  [DownloadEvent.DownloadRemoved]: [{ readonly id: string }];
  [DownloadEvent.DeviceStorageLow]: [];
}
