import { beforeEach, expect, it } from 'vitest';
import type { EventObject } from '../../../model/media/EventObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { eventFromJson } from './EventMapper';

const image = (cdnUrl: string) => ({ image: [{ purpose: 'tile', cdnUrl }] });
const rating = (value: string) => ({ mediaAuthority: 'Board', rating: value });
const bare = { uid: 'a', stationUid: 'one', startTime: '2030-01-01T20:00Z' };
const full = {
  ...bare,
  title: 'News',
  live: true,
  isFast: true,
  isTimeshiftEnabled: true,
  TSTVAvailabilityEnd: '2030-01-08T00:00Z',
  externalResources: image('old'),
  parentalRatings: rating('G'),
};

function holdInGuide(event: EventObject | null) {
  const getEpgCacheEventById = (id: string, channelId: string) =>
    event?.id === id && event.channelId === channelId ? event : null;
  bindFakeMiddleware({ catalog: { getEpgCacheEventById } });
}

beforeEach(() => {
  bindFakeModelContext({ nowMs: () => Date.parse('2030-01-02T00:00Z') });
  holdInGuide(null);
});

it('keeps the name, times and state of an event that the guide holds, and all that the answer leaves out', () => {
  const held = eventFromJson(full);
  held.isRecorded = true;
  holdInGuide(held);
  expect(eventFromJson({ ...bare, title: 'Other', startTime: '2030-01-01T21:00Z', live: false })).toMatchObject({
    name: 'News',
    start: new Date(bare.startTime),
    isRecorded: true,
    isLiveBroadcast: true,
    isFast: true,
    hasTstv: true,
    pictures: [{ url: 'old' }],
    pcRatings: [{ value: 'G' }],
  });
});

it("takes what the answer brings, and leaves the guide's own record alone", () => {
  const held = eventFromJson(full);
  holdInGuide(held);
  const relations = { 'event-related-asset': [{ externalResources: image('new'), parentalRatings: rating('R') }] };
  const event = eventFromJson({ ...bare, isFast: false, relations });
  expect(event).toMatchObject({ isFast: false, pictures: [{ url: 'new' }], pcRatings: [{ value: 'R' }] });
  expect(held).toMatchObject({ isFast: true, pictures: [{ url: 'old' }], pcRatings: [{ value: 'G' }] });
  expect(held.title.events).toHaveLength(1);
});

it('allows a catch-up content only when its window has an end', () => {
  const isAllowed = (asset: object) => eventFromJson(asset).tstvContents?.[0]?.isAllowed();
  expect(isAllowed(full)).toBe(true);
  expect(isAllowed({ ...full, TSTVAvailabilityEnd: undefined })).toBe(false);
});
