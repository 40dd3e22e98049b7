import { expect, it } from 'vitest';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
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
  { ends: [400], chosen: undefined },
])('replays the content that stays longest of $ends', ({ ends, chosen }) => {
  at(500);
  expect(
    airing({ tstvContents: ends.map(replayUntil) })
      .getPlayable()
      ?.getId(),
  ).toBe(chosen);
});

it('has no replay on a channel that the customer lacks', () => {
  at(500, false);
  expect(airing({ tstvContents: [replayUntil(900)] }).hasTstv).toBe(false);
});

it('plays a bought pay-per-view event through its channel, and only while it is on', () => {
  const bought = airing({ isPPV: true, products: [entitled({ isPPV: true })] });
  at(150);
  expect(bought.getPlayable()).toBe(ppvChannel);
  expect(airing({ isPPV: true, products: [] }).isPlayAllowed()).toBe(false);
  at(201);
  expect(bought.isPlayAllowed()).toBe(false);
});
