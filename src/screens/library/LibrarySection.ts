import { RecordingStatus } from '../../model/recordings/recordingTypes';

export enum LibrarySection {
  Recorded = 0,
  Planned = 1,
}

/** The status that stands for all of a section. */
export function mapLibrarySectionToRecordingStatus(section: LibrarySection): RecordingStatus {
  return section === LibrarySection.Planned ? RecordingStatus.Scheduled : RecordingStatus.Recorded;
}

const WITH_UNFINISHED = [RecordingStatus.Recorded, RecordingStatus.Recording, RecordingStatus.Failed];

/** What is being recorded or has failed is looked for among what was recorded. */
export function getListedStatuses(status: RecordingStatus): readonly RecordingStatus[] {
  return status === RecordingStatus.Recorded ? WITH_UNFINISHED : [status];
}
