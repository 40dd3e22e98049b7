import type { RecordingOperations } from '../../core/adapter/RecordingOperations';
import type { Operations } from '../Vrx8CatalogAdapter';

/** This back office records nothing. */
export const recordingOperations: Operations<RecordingOperations> = {
  getAllRecordingsCacheData: async () => new Map(),
};
