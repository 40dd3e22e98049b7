import type { RecordingOperations } from '../../core/adapter/RecordingOperations';
import type { Operations } from '../Vrx8CatalogAdapter';

/** This back office records nothing. These two are asked for all the same. */
type Offered = 'getAllRecordingsCacheData' | 'getIsRecorded';

export const recordingOperations: Operations<RecordingOperations, Exclude<keyof RecordingOperations, Offered>> = {
  getAllRecordingsCacheData: async () => new Map(),
  getIsRecorded: async () => new Map(),
};
