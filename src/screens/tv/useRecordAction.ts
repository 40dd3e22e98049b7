/*
 * Keeps the recording action offered for a programme up to date. Notifications from `mw.pvr` and
 * `mw.catalog` go into one feed, and the mirror reads `getRecordAction` for the given event, or
 * gives `undefined` when there is no event.
 */
import { mw } from '../../core/mw';
import type { EventObject } from '../../model/media/EventObject';
import { PVREvent } from '../../model/recordings/recordingTypes';
import { CatalogEvent } from '../../services/catalog/catalogEvents';
import { createFeed, useMirror } from '../../ui/foundation/mwHooks/useMirror';
import type { RecordAction } from '../browse/actions/getRecordAction';
import { getRecordAction } from '../browse/actions/getRecordAction';

const recordingChanges = createFeed((tell) => [
  mw.pvr.on(PVREvent.PVRRecordingsChanged, () => tell()),
  mw.catalog.on(CatalogEvent.EventsIsRecordedUpdated, () => tell()),
]);

/** Follows what happens to the programme's recording, here or in another place. */
export function useRecordAction(event: EventObject | undefined): RecordAction | undefined {
  // The reading closes over the event, so the event is named as an input: another programme needs
  // another answer even when no notification comes.
  return useMirror(recordingChanges, () => event && getRecordAction(event), { inputs: [event] });
}
