import { forwardToPart } from '../../../core/forwardTo';
import type { RecordingOperations } from '../../core/adapter/RecordingOperations';
import type { Operations, PellagonAdapter } from '../PellagonAdapter';

/** A series that was cancelled can't be resumed here: it is recorded anew. */
export const recordingOperations: Operations<RecordingOperations, 'resumeRecordings'> = forwardToPart(
  (adapter: PellagonAdapter) => adapter.openLibrary(),
  'getRecordings',
  'getRecordedChildren',
  'getRecordingsStatus',
  'getAllRecordingsCacheData',
  'getIsRecorded',
  'getNPVRQuota',
  'scheduleRecording',
  'updateRecording',
  'deleteRecordings',
  'cancelRecordings',
);
