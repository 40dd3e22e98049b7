import { mw } from '../../core/mw';
import { getRandomString } from '../../core/random';
import { broadcastNowMs } from '../../core/serverClock';
import type { AnalyticsPayloadEvent } from '../protocol/reports';

const EVENT_ID_LENGTH = 20;

/** For all times in reports: a device may have lost its date. */
export function reportNowMs(): number {
  return Math.round(broadcastNowMs());
}

/** Of something that happens now, to the viewer who has chosen a profile. */
export function createEventFacts(): AnalyticsPayloadEvent {
  return {
    eventId: getRandomString(EVENT_ID_LENGTH),
    eventTimestamp: reportNowMs(),
    profileId: mw.customer.currentProfile?.id ?? '',
  };
}
