import type { EventSource } from '../core/EventEmitter';
import type { DrmRecord, Track, VideoResolutionList } from './nativePlayer';

export enum DownloadStatus {
  Registered = 'Registered',
  InProgress = 'InProgress',
  /** On the device, but not yet approved by the back office. */
  Downloaded = 'Downloaded',
  /** Only the application says this: approved, and ready to be watched. */
  Complete = 'Complete',
  Failed = 'Failed',
  Removing = 'Removing',
}

/** `currentTrack` is an index, or -1 for no choice. */
interface TrackChoice {
  readonly currentTrack: number;
  readonly tracks: readonly Track[];
}

/** Which tracks of a stream to download. */
export interface DownloadedTracks {
  readonly audioTracks: TrackChoice;
  readonly closedCaptionTracks: TrackChoice;
  readonly subtitleTracks: TrackChoice;
  readonly videoTracks: VideoResolutionList;
}

export interface DownloadApproval {
  readonly approved: boolean;
  /** 0 without an error. The device has codes of its own; those of the application are never taken for one of them. */
  readonly errorCode: number | string;
}

/** What the application has stored with a download, for a start without a network. */
export interface StoredFacts extends DownloadApproval {
  readonly downloadId: string;
  readonly contentId: string;
  readonly name: string;
  /** In seconds. */
  readonly duration: number;
  readonly isAdult: boolean;
  readonly parentalRatings: readonly {
    readonly authority: string;
    readonly value: string;
    readonly minimumAge: number;
    readonly advisories: readonly string[];
  }[];
  /** Added by the device. The picture is in Base64. */
  readonly thumbnail?: {
    readonly mimeType: string;
    readonly data: string;
    readonly width: number;
    readonly height: number;
  };
}

export interface StoredDownload {
  /** That of the title. */
  readonly id: string;
  readonly url: string;
  /** How to ask for a licence that lasts. It holds tokens: don't log it. */
  readonly drmParameters: DrmRecord;
  /** In bytes. */
  readonly mediaSize: number;
  readonly status: DownloadStatus;
  /** In percent. */
  readonly progress: number;
  readonly data: StoredFacts;
}

export interface DownloadChange {
  readonly id: string;
  readonly status: DownloadStatus;
  /** In percent. */
  readonly progress: number;
  readonly error?: number | string;
}

export interface DownloadModuleEvents {
  downloadChanged: [DownloadChange];
  deviceStorageLow: [];
}

/** Transfers titles to the device and keeps them there, also while the application doesn't run. */
export interface DownloadModule {
  readonly events: EventSource<DownloadModuleEvents>;
  /** Opens the store of one account; each has its own. Comes before all else. */
  initialize(storageKey: string): Promise<void>;
  getDownloads(): Promise<readonly StoredDownload[]>;
  startDownload(download: StoredDownload, tracks: DownloadedTracks): Promise<void>;
  restartDownload(id: string): Promise<void>;
  /** Passes over what isn't there. */
  removeDownloads(ids: readonly string[]): Promise<void>;
  setDownloadProperties(id: string, approval: DownloadApproval): Promise<void>;
}
