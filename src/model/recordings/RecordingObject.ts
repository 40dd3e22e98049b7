import type { ContentObject } from '../media/ContentObject';
import type { EventObject } from '../media/EventObject';
import type { MediaObject } from '../media/MediaObject';
import type { RecordingStatus, RecordingType } from './recordingTypes';

/** Kept by the back office: the recording of one event, or of a series with its child recordings. */
export interface RecordingObject extends MediaObject {
  readonly recordingType: RecordingType;
  readonly status?: RecordingStatus;
  readonly parentRecordingId?: string;
  readonly event?: EventObject;
  readonly recordings?: readonly RecordingObject[];
  readonly contents: readonly ContentObject[];
  /** In seconds. */
  readonly duration: number;
  readonly isDeleteProtected: boolean;
  readonly expiryDate?: Date;
}
