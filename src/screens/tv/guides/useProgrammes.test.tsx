// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { DAY_MS, HOUR_MS } from '../../../core/time';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { EventObject } from '../../../model/media/EventObject';
import type { EPGRequest } from '../../../services/epg/epgRequest';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { advance, renderHook } from '../../../testing/render';
import { useProgrammes } from './useProgrammes';

const NOON = new Date(2025, 5, 10, 12).getTime();
const news = [new ChannelObject('news', 'news', '', 1)];
const sport = [new ChannelObject('sport', 'sport', '', 2)];

/** A guide that takes its time, and has one programme for each request. */
function setUp() {
  vi.useFakeTimers({ now: NOON });
  const days: number[] = [];
  const getEPG = async ({ channels, startTime, endTime }: EPGRequest) => {
    days.push(startTime.getDate());
    await new Promise((resolve) => setTimeout(resolve, 1000));
    return new Map(channels.map(({ id }) => [id, [new EventObject(id, id, undefined, startTime, endTime)]]));
  };
  bindFakeMiddleware({
    catalog: Object.assign(new EventEmitter(), { getEPG }) as never,
    pvr: new EventEmitter() as never,
    customer: new EventEmitter() as never,
    configuration: { epgCacheTimespanSize: 6, epgCacheChannelsChunkSize: 2 },
  });
  const view = renderHook(({ channels, fromMs }) => useProgrammes(channels, fromMs, fromMs + HOUR_MS), {
    initialProps: { channels: news, fromMs: NOON },
  });
  return { days, view, read: (ms = NOON) => view.result.current.findSlot(0, ms)?.event?.id };
}

test('whoever leafs through the days fetches the first and the one at which they stop', async () => {
  const { days, view, read } = setUp();
  await advance(500);
  for (const day of [1, 2, 3]) {
    view.rerender({ channels: news, fromMs: NOON + day * DAY_MS });
    await advance(50);
  }
  await advance(1500);
  expect(days).toEqual([10, 11, 13]);
  expect(read(NOON + 3 * DAY_MS)).toBe('news');
});

test('a late answer never stands under another channel', async () => {
  const { view, read } = setUp();
  await advance(500);
  view.rerender({ channels: sport, fromMs: NOON });
  await advance(600);
  expect(read()).toBeUndefined();
  await advance(1000);
  expect(read()).toBe('sport');
});
