import type { VideoResolutionList } from '../../platform/nativePlayer';
import type { MediaType } from '../media/mediaTypes';

export enum DownloadStatus {
  Registered = 'Registered',
  InProgress = 'InProgress',
  /** On the device, but not yet approved by the back office. */
  Downloaded = 'Downloaded',
  Complete = 'Complete',
  Failed = 'Failed',
  Removing = 'Removing',
}

export enum DownloadsFilter {
  All = 'All',
  Completed = 'Completed',
  Failed = 'Failed',
}

/** The codes of the device's download service. */
export enum DownloadInternalErrorType {
  NoError = 0,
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

export interface DownloadProgress {
  readonly id: string;
  readonly status: DownloadStatus;
  readonly progress: number;
}

/** `currentTrack` is an index, or -1 for no choice. */
interface TrackChoice {
  readonly currentTrack: number;
  readonly tracks: readonly { readonly id: string; readonly language: string }[];
}

/** The tracks of a stream, and which of them to download. */
export interface MediaDescription {
  readonly audioTracks: TrackChoice;
  readonly closedCaptionTracks: TrackChoice;
  readonly subtitleTracks: TrackChoice;
  readonly videoTracks: VideoResolutionList;
}
