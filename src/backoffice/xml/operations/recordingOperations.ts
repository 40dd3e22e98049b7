import { forwardToPart } from '../../../core/forwardTo';
import type { RecordingOperations } from '../../core/adapter/RecordingOperations';
import type { Operations, QuorinAdapter } from '../QuorinAdapter';
import { loadLibrary } from '../recordings/loadLibrary';

async function openLibrary(adapter: QuorinAdapter): Promise<RecordingOperations> {
  const { RecordingLibrary } = await loadLibrary();
  return new RecordingLibrary(adapter);
}

export const recordingOperations: Operations<RecordingOperations> = forwardToPart(
  openLibrary,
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
  'resumeRecordings',
);
