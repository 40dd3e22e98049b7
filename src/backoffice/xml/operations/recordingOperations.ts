/*
 * Splits the recording operations between two classes, one for what is read and one for what is
 * changed. Each is built from the adapter by a function that first awaits its module. An operation
 * is offered here only if one of the two lists names it.
 */
import { forwardToPart } from '../../../core/forwardTo';
import type { RecordingOperations } from '../../core/adapter/RecordingOperations';
import type { Operations, QuorinAdapter } from '../QuorinAdapter';
import { loadActions, loadLibrary } from '../recordings/loadLibrary';

export const recordingOperations: Operations<RecordingOperations> = {
  ...forwardToPart(
    async (adapter: QuorinAdapter) => new (await loadLibrary()).RecordingLibrary(adapter),
    'getRecordings',
    'getRecordedChildren',
    'getRecordingsStatus',
    'getAllRecordingsCacheData',
    'getIsRecorded',
    'getNPVRQuota',
  ),
  ...forwardToPart(
    async (adapter: QuorinAdapter) => new (await loadActions()).RecordingActions(adapter),
    'scheduleRecording',
    'updateRecording',
    'deleteRecordings',
    'cancelRecordings',
    'resumeRecordings',
  ),
};
