import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import type { GuideOperations } from '../../core/adapter/GuideOperations';
import type { RecordingOperations } from '../../core/adapter/RecordingOperations';
import type { Operations } from '../PellagonAdapter';

const MARKED = [RecordingStatus.Scheduled, RecordingStatus.Recording, RecordingStatus.Recorded];

/** A series that was cancelled can't be resumed here: it is recorded anew. */
export const recordingOperations: Operations<RecordingOperations & Pick<GuideOperations, 'getIsRecorded'>> = {
  async getRecordings(query) {
    return (await this.openLibrary()).getRecordings(query);
  },

  async getRecordedChildren(query) {
    return (await this.openLibrary()).getRecordedChildren(query);
  },

  async getRecordingsStatus(events) {
    return (await this.openLibrary()).getRecordingsStatus(events);
  },

  async getAllRecordingsCacheData() {
    return (await this.openLibrary()).getAllRecordingsCacheData();
  },

  async getIsRecorded(events) {
    const states = await this.getRecordingsStatus(events);
    return new Map(
      events.map(({ id }) => {
        const status = states.get(id)?.status;
        return [id, status !== undefined && MARKED.includes(status)];
      }),
    );
  },

  async getNPVRQuota() {
    return (await this.openLibrary()).getNPVRQuota();
  },

  async scheduleRecording(request) {
    return (await this.openLibrary()).scheduleRecording(request);
  },

  async updateRecording(recording, changes) {
    return (await this.openLibrary()).updateRecording(recording, changes);
  },

  async deleteRecordings(recordings) {
    return (await this.openLibrary()).deleteRecordings(recordings);
  },

  async cancelRecordings(recordings) {
    return (await this.openLibrary()).cancelRecordings(recordings);
  },
};
