/*
 * Checks two things about events read from JSON: when catch-up is offered, and that equal parts of
 * different events are one object in memory. The first depends on a fixed clock, the second on
 * comparing by identity.
 */
import { expect, it } from 'vitest';
import type { EventObject } from '../../../model/media/EventObject';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { eventFromJson } from './EventMapper';

it('offers a catch-up from the start of the programme, and only when its window has an end', () => {
  // Now is midnight on 2 January: the airing of 1 January at 20:00 began 4 hours ago, and a window
  // until 8 January has 6 days left.
  bindFakeModelContext({ nowMs: () => Date.parse('2030-01-02T00:00Z') });
  const isOffered = (startTime: string, TSTVAvailabilityEnd?: string) => {
    const airing = { uid: 'a', stationUid: 'one', startTime, isTimeshiftEnabled: true };
    const event = eventFromJson({ ...airing, TSTVAvailabilityEnd });
    return [event.hasTstv, event.tstvContents?.[0]?.isAllowed()];
  };
  expect(isOffered('2030-01-01T20:00Z', '2030-01-08T00:00Z')).toEqual([true, true]);
  expect(isOffered('2030-01-01T20:00Z')).toEqual([false, false]);
  // This one begins 20 hours from now and has no window end either.
  expect(isOffered('2030-01-02T20:00Z')).toEqual([false, false]);
});

it('lets the programmes of all channels share what they repeat', () => {
  const airingOn = (stationUid: string) => {
    const image = [{ purpose: 'tile', cdnUrl: 'a', metadata: { width: 4 } }];
    const programme = { externalResources: { image }, taxonomyTerms: { genres: { news: 'News' } } };
    const times = { startTime: '2030-01-01T20:00Z', endTime: '2030-01-01T21:00Z' };
    return eventFromJson({ uid: stationUid, stationUid, ...times, relations: { 'event-related-asset': programme } });
  };
  const partsOf = ({ pictures, title, start, end }: EventObject) => [pictures[0], title.metadata.genres, start, end];
  const [one, other] = [partsOf(airingOn('one')), partsOf(airingOn('two'))];
  // toBe asks for the same object, so equal copies made for each channel would fail here.
  for (const [index, part] of one.entries()) expect(part).toBe(other[index]);
  expect(one[0]).toMatchObject({ type: 'tile', url: 'a', width: 4 });
});
