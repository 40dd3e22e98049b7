import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import type { RenewalRequest } from '../../backoffice/core/playback/PlaybackSessionManager';
import type { DrmRecord } from '../../platform/nativePlayer';

export type DRMSessionRequest = Pick<RenewalRequest, 'session' | 'media' | 'playable'>;

/** Tells the native player how to ask one licence service. All playbacks share it; it keeps only certificates. */
export abstract class DRMSessionManager {
  /** Fetches the FairPlay certificate that the asset needs, where the device uses one. Never rejects. */
  abstract initialize(asset?: PlaybackAsset): Promise<void>;

  /** Rejects with `DRMNotRequired` for content that plays without a record. */
  abstract createSession(request: DRMSessionRequest): Promise<DrmRecord>;

  /** For a playback whose ticket runs out. */
  renewSession(request: DRMSessionRequest): Promise<DrmRecord> {
    return this.createSession(request);
  }
}
