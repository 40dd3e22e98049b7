import { expect, it } from 'vitest';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { episodeOf } from '../../testing/mediaRecords';
import { RecordingStatus, RecordingType } from '../recordings/recordingTypes';
import { ChannelObject } from './ChannelObject';
import { ContentObject } from './ContentObject';
import { EventObject } from './EventObject';
import { EntitlementState } from './mediaTypes';
import { ProductObject } from './ProductObject';

const ppvChannel = Object.assign(new ChannelObject('one', 'One', '', 1), { isPPV: true });

function at(nowMs: number, isChannelEntitled = true): void {
  const catalog = { getChannelById: () => ppvChannel, isChannelEntitled: () => isChannelEntitled };
  bindFakeModelContext({ nowMs: () => nowMs, catalog });
}

function airing(fields: Partial<EventObject> = {}, endMs = 200): EventObject {
  return Object.assign(new EventObject('event', '', undefined, new Date(100), new Date(endMs), 'one'), fields);
}

function entitled(fields: Partial<ProductObject>): ProductObject {
  return Object.assign(new ProductObject('product'), { entitlementState: EntitlementState.Entitled }, fields);
}

function replayUntil(endMs?: number): ContentObject {
  const relationEnd = endMs === undefined ? undefined : new Date(endMs);
  return new ContentObject(`until ${endMs}`, [entitled({ relationStart: new Date(100), relationEnd })]);
}

it.each([
  { nowMs: 99, endMs: 200, isNow: false, progress: 0 },
  { nowMs: 125, endMs: 200, isNow: true, progress: 0.25 },
  { nowMs: 200, endMs: 200, isNow: true, progress: 1 },
  { nowMs: 201, endMs: 200, isNow: false, progress: 0 },
  { nowMs: 100, endMs: 100, isNow: true, progress: 0 },
])('from 100 to $endMs it has progress $progress at $nowMs', ({ nowMs, endMs, isNow, progress }) => {
  at(nowMs);
  expect(airing({}, endMs)).toMatchObject({ isNow, progress });
});

it.each([
  { ends: [600, 900, 700], chosen: 'until 900' },
  { ends: [900, undefined], chosen: 'until undefined' },
  { ends: [undefined], chosen: 'until undefined' },
  { ends: [400], chosen: undefined },
])('replays the content that stays longest of $ends', ({ ends, chosen }) => {
  at(500);
  expect(
    airing({ tstvContents: ends.map(replayUntil) })
      .getPlayable()
      ?.getId(),
  ).toBe(chosen);
});

it('has no replay on a channel that the customer lacks, nor on one that is listed and not paid for', () => {
  const repeat = airing({ tstvContents: [replayUntil(900)] });
  at(500, false);
  expect(repeat.hasTstv).toBe(false);
  const unpaid = Object.assign(new ChannelObject('one', 'One', '', 1), { isSubscribed: false });
  bindFakeModelContext({ nowMs: () => 500, catalog: { getChannelById: () => unpaid } });
  expect(repeat.hasTstv).toBe(false);
});

it('plays a bought pay-per-view event through its channel, and only while it is on', () => {
  const bought = airing({ isPPV: true, products: [entitled({ isPPV: true })] });
  at(150);
  expect(bought.getPlayable()).toBe(ppvChannel);
  expect(airing({ isPPV: true, products: [] }).isPlayAllowed()).toBe(false);
  at(201);
  expect(bought.isPlayAllowed()).toBe(false);
});

it('keeps the earlier of two replays that stay equally long', () => {
  at(500);
  const tstvContents = [replayUntil(900), replayUntil(900)];
  expect(airing({ tstvContents }).getPlayable()).toBe(tstvContents[0]);
});

it('plays a repeat as its earlier airing, until the repeat itself begins', () => {
  const replay = new ContentObject('earlier', [entitled({})]);
  const repeat = airing({ pastTSTVEvent: airing({ tstvContents: [replay] }) });
  at(50);
  expect([repeat.getPlayable(), repeat.isPlayAllowed()]).toEqual([replay, true]);
  at(150);
  expect([repeat.getPlayable(), repeat.isPlayAllowed()]).toEqual([undefined, false]);
});

it.each([
  { fields: { bookmark: 10 }, replayEndMs: 90_000, viewed: 0.25 },
  { fields: { isViewedCompletely: true }, replayEndMs: 90_000, viewed: 1 },
  { fields: { isViewedCompletely: true }, replayEndMs: 45_000, viewed: 0 },
])('counts $viewed as watched with $fields and a replay until $replayEndMs', ({ fields, replayEndMs, viewed }) => {
  at(50_000);
  expect(airing({ ...fields, tstvContents: [replayUntil(replayEndMs)] }, 40_100).viewedProgress).toBe(viewed);
});

it.each([
  { keepStatesOfRecordings: false, status: RecordingStatus.Failed, isRecorded: true },
  { keepStatesOfRecordings: true, status: RecordingStatus.Scheduled, isRecorded: true },
  { keepStatesOfRecordings: true, status: RecordingStatus.Failed, isRecorded: false },
  { keepStatesOfRecordings: true, status: undefined, isRecorded: false },
])('marked as recorded and $status, with states kept: $keepStatesOfRecordings', ({ status, isRecorded, ...kept }) => {
  const cached = status && { status, recordingType: RecordingType.Single, isChildRecording: false };
  bindFakeModelContext({ configuration: kept, pvr: { getCachedData: () => cached } });
  expect(airing({ isRecorded: true }).isRecorded).toBe(isRecorded);
});

it('may go on the watch list after its end only while there is something left to watch', () => {
  at(500);
  const events = [
    airing(),
    airing({}, 600),
    airing({ title: episodeOf() }),
    airing({ tstvContents: [replayUntil(900)] }),
    airing({ isRecorded: true }),
  ];
  expect(events.map((event) => event.isAllowedOnWatchList())).toEqual([false, true, true, true, true]);
  bindFakeModelContext({ configuration: { enabledWatchlist: false } });
  expect(events.some((event) => event.isAllowedOnWatchList())).toBe(false);
  bindFakeModelContext({ configuration: { isWatchListOnDemandOnly: true } });
  expect(events.some((event) => event.isAllowedOnWatchList())).toBe(false);
});
