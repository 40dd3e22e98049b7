import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../model/recordings/recordingTypes';

/** By their own status. The operator's lists may count what is being recorded among what is planned. */
export function recordingsOfStatus(
  recordings: readonly RecordingObject[],
  wanted: readonly RecordingStatus[],
): RecordingObject[] {
  return recordings.filter(({ status, event }) => {
    // A service may take a while to say that it has begun.
    const hasBegun = status === RecordingStatus.Scheduled && event?.isNow;
    return wanted.some((one) => one === (hasBegun ? RecordingStatus.Recording : status));
  });
}
