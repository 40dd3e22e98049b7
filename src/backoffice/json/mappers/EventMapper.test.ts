import { expect, it } from 'vitest';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { eventFromJson } from './EventMapper';

it('allows a catch-up content only when its window has an end', () => {
  bindFakeModelContext({ nowMs: () => Date.parse('2030-01-02T00:00Z') });
  const isAllowed = (TSTVAvailabilityEnd?: string) => {
    const airing = { uid: 'a', stationUid: 'one', startTime: '2030-01-01T20:00Z', isTimeshiftEnabled: true };
    return eventFromJson({ ...airing, TSTVAvailabilityEnd }).tstvContents?.[0]?.isAllowed();
  };
  expect([isAllowed('2030-01-08T00:00Z'), isAllowed()]).toEqual([true, false]);
});
