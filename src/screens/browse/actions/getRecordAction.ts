import { mw } from '../../../core/mw';
import type { EventObject } from '../../../model/media/EventObject';
import { isEventNPVRAllowed } from '../../../services/pvr/recordingRules';

export type RecordAction = 'record' | 'cancelRecording';

/** What `ports.record` would do with a programme. Nothing where it can't be recorded. */
export function getRecordAction(event: EventObject): RecordAction | undefined {
  if (!mw.catalog.getChannelById(event.channelId)?.isSubscribed) return undefined;
  if (event.isRecorded) return event.isPast ? undefined : 'cancelRecording';
  return isEventNPVRAllowed(event) ? 'record' : undefined;
}
