import type { RecordingOperations } from '../../core/adapter/RecordingOperations';
import type { Operations, QuorinAdapter } from '../QuorinAdapter';
import { loadLibrary } from '../recordings/loadLibrary';

async function openLibrary(adapter: QuorinAdapter): Promise<RecordingOperations> {
  const { RecordingLibrary } = await loadLibrary();
  return new RecordingLibrary(adapter);
}

export const recordingOperations: Operations<RecordingOperations> = {
  async getRecordings(query) {
    return (await openLibrary(this)).getRecordings(query);
  },

  async getRecordedChildren(query) {
    return (await openLibrary(this)).getRecordedChildren(query);
  },

  async getRecordingsStatus(events) {
    return (await openLibrary(this)).getRecordingsStatus(events);
  },

  async getAllRecordingsCacheData() {
    return (await openLibrary(this)).getAllRecordingsCacheData();
  },

  async getNPVRQuota() {
    return (await openLibrary(this)).getNPVRQuota();
  },

  async scheduleRecording(request) {
    return (await openLibrary(this)).scheduleRecording(request);
  },

  async updateRecording(recording, changes) {
    return (await openLibrary(this)).updateRecording(recording, changes);
  },

  async deleteRecordings(recordings) {
    return (await openLibrary(this)).deleteRecordings(recordings);
  },

  async cancelRecordings(recordings) {
    return (await openLibrary(this)).cancelRecordings(recordings);
  },

  async resumeRecordings(recordings) {
    return (await openLibrary(this)).resumeRecordings(recordings);
  },
};
