import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import type { MediaObject } from '../../model/media/MediaObject';
import type { Playable } from '../../model/media/Playable';
import type { DrmRecord } from '../../platform/nativePlayer';

export interface DownloadRequest {
  readonly media: MediaObject;
  readonly playable: Playable;
}

/** What a device needs to fetch a title. */
export interface DownloadSession extends DownloadRequest {
  /** Under which the back office knows the download. */
  readonly id: string;
  readonly asset: PlaybackAsset;
  /** Absent for a clear stream. */
  readonly drmSession?: DrmRecord;
}
