import { boProxy } from '../../backoffice/core/boProxy';
import { Log } from '../../core/log';
import type { EventObject } from '../../model/media/EventObject';

/** Sets `isRecorded` as the back office says. Answers the events that changed, or nothing when it can't be asked. */
export async function updateRecordedFlags(events: readonly EventObject[]): Promise<EventObject[] | undefined> {
  let flags: ReadonlyMap<string, boolean>;
  try {
    flags = await boProxy.bo.getIsRecorded(events);
  } catch (error) {
    Log.error('Catalog', 'updateEventsIsRecorded: failed to update events isRecorded, error:', error);
    return undefined;
  }

  const changed: EventObject[] = [];
  for (const event of events) {
    const isRecorded = flags.get(event.id);
    if (isRecorded === undefined) {
      Log.error('Catalog', 'updateEventsIsRecorded: failed to update isRecorded for event:', event);
    } else if (isRecorded !== event.isRecorded) {
      event.isRecorded = isRecorded;
      changed.push(event);
    }
  }
  return changed;
}
