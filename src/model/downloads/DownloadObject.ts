import type { DownloadApproval, StoredDownload } from '../../platform/downloads';
import { DownloadStatus } from '../../platform/downloads';
import { MediaObject } from '../media/MediaObject';
import { MediaType } from '../media/mediaTypes';
import { isUnratedAndLocked } from '../media/OnDemandObject';
import type { Download } from './downloadTypes';

/** A title on this device. The download manager keeps one record for each, and changes it in place. */
export class DownloadObject extends MediaObject implements Download {
  status = DownloadStatus.Registered;
  /** In percent. */
  progress = 0;
  approved = false;
  errorCode: DownloadApproval['errorCode'] = 0;

  constructor(private stored: StoredDownload) {
    super(stored.id, stored.data.name);
    this.isAdult = stored.data.isAdult;
    this.pcRatings = stored.data.parentalRatings;
    this.update(stored);
  }

  get mediaId(): string {
    return this.id;
  }

  /** In bytes. */
  get mediaSize(): number {
    return this.stored.mediaSize;
  }

  /** In seconds. */
  get duration(): number {
    return this.stored.data.duration;
  }

  /** Takes what the device tells of it now. */
  update(stored: StoredDownload): this {
    const { approved, errorCode } = stored.data;
    this.stored = stored;
    this.approved = approved;
    this.errorCode = errorCode;
    this.progress = Math.round(stored.progress);
    if (stored.status === DownloadStatus.Downloaded && approved) this.status = DownloadStatus.Complete;
    else this.status = errorCode === 0 ? stored.status : DownloadStatus.Failed;
    return this;
  }

  getType(): MediaType.Download {
    return MediaType.Download;
  }

  /** It plays from the device, without a session. */
  getPlayable(): undefined {
    return undefined;
  }

  isPlayable(): boolean {
    return this.status === DownloadStatus.Complete;
  }

  override isRestricted(): boolean {
    return isUnratedAndLocked(this) || super.isRestricted();
  }

  override isPlayAllowed(): boolean {
    return this.isPlayable();
  }

  override isAllowedOnWatchList(): boolean {
    return false;
  }

  getImageURISource() {
    const { mimeType, data, width = 0, height = 0 } = this.stored.data.thumbnail ?? {};
    return { uri: mimeType && data ? `data:${mimeType};base64,${data}` : '', width, height };
  }
}
