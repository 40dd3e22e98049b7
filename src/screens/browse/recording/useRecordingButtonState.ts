import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { PVREvent } from '../../../model/recordings/recordingTypes';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { createFeed, useMirror } from '../../../ui/foundation/mwHooks/useMirror';
import type { RecordingButtonState } from './recordButton';
import { findRecordingButtonState } from './recordButton';

const recordingChanges = createFeed((tell) => [
  mw.pvr.on(PVREvent.PVRRecordingsChanged, () => tell()),
  mw.catalog.on(CatalogEvent.EventsIsRecordedUpdated, () => tell()),
]);

/** Follows what happens to the programme's recording, here or in another place. */
export function useRecordingButtonState(event: EventObject | undefined): RecordingButtonState | undefined {
  return useMirror(recordingChanges, () => event && findRecordingButtonState(event), { inputs: [event] });
}
