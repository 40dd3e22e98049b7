import { mw } from '../../core/mw';
import { getRandomString } from '../../core/random';
import type { AnalyticsPayloadEvent } from '../protocol/reports';
import { reportNowMs } from '../reportClock';

const EVENT_ID_LENGTH = 20;

/** Of something that happens now, to the viewer who has chosen a profile. */
export function createEventFacts(): AnalyticsPayloadEvent {
  return {
    eventId: getRandomString(EVENT_ID_LENGTH),
    eventTimestamp: reportNowMs(),
    profileId: mw.customer.currentProfile?.id ?? '',
  };
}
