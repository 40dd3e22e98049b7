/*
 * Sets a device's date, the answers of servers and the passing of time against each other, and
 * checks which time the clock then shows. Fake timers drive both `Date.now()` and the ticks, and
 * each test loads the clock afresh through `startDevice`.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { DAY_MS, HOUR_MS, MINUTE_MS } from './time';

const NOON_MS = Date.UTC(2026, 5, 10, 12);

/** A device whose date is off by that much, and which a server has told at noon, or a cache what it was told at seven. */
async function startDevice(offMs: number, source?: 'in a cache') {
  vi.useFakeTimers({ now: NOON_MS + offMs });
  onTestFinished(() => void vi.useRealTimers());
  // The clock keeps its latest reading in the module, so without this one test's server time would
  // leak into the next.
  vi.resetModules();
  const clock = await import('./serverClock');
  clock.noteServerDate(new Date(source ? NOON_MS - 5 * HOUR_MS : NOON_MS).toUTCString(), source !== undefined);
  return clock;
}

it.each([
  { what: 'is right', offMs: 0 },
  { what: 'has been lost', offMs: -20 * DAY_MS },
  { what: 'is hours ahead', offMs: 3 * HOUR_MS },
])('what is on goes by the right time where the date $what, also after a sleep', async ({ offMs }) => {
  const { broadcastNowMs } = await startDevice(offMs);
  vi.advanceTimersByTime(10 * MINUTE_MS);
  expect(broadcastNowMs()).toBe(NOON_MS + 10 * MINUTE_MS);
  // The ticks stand still meanwhile.
  vi.setSystemTime(Date.now() + 8 * HOUR_MS);
  // Ticks alone give 12:10. The 8 hours come from how far the device's date has moved since the
  // reading, which holds even where that date is wrong.
  expect(broadcastNowMs()).toBe(NOON_MS + 10 * MINUTE_MS + 8 * HOUR_MS);
});

it.each([
  { what: 'a device that is right stays', offMs: 0, shownMs: NOON_MS },
  { what: 'a lost date is found', offMs: -20 * DAY_MS, shownMs: NOON_MS - 5 * HOUR_MS },
])('by an answer that has been in a cache for hours, $what', async ({ offMs, shownMs }) => {
  // Seven o'clock is behind a device that says noon, so it is ignored; a device 20 days back takes
  // it, as the time is at least that late.
  const { broadcastNowMs, noteServerDate } = await startDevice(offMs, 'in a cache');
  expect(broadcastNowMs()).toBe(shownMs);
  noteServerDate(new Date(NOON_MS).toUTCString());
  expect(broadcastNowMs()).toBe(NOON_MS);
});

it('a date that is set right while the application runs moves nothing, and neither does an old answer', async () => {
  const { broadcastNowMs, noteServerDate } = await startDevice(-20 * DAY_MS);
  vi.setSystemTime(NOON_MS);
  noteServerDate(new Date(NOON_MS - HOUR_MS).toUTCString());
  expect(broadcastNowMs()).toBe(NOON_MS);
  vi.advanceTimersByTime(HOUR_MS);
  noteServerDate(new Date(NOON_MS + HOUR_MS).toUTCString());
  expect(broadcastNowMs()).toBe(NOON_MS + HOUR_MS);
});

it.each([
  { order: 'first', hours: [3, 0] },
  { order: 'last', hours: [0, 3] },
])(
  'a host that runs ahead shifts nothing where another one agrees with the device, also if it answers $order',
  async ({ hours }) => {
    // The cached answer leaves no reading on a device that is right, so the answers in the loop
    // are the first to count.
    const { broadcastNowMs, noteServerDate, serverNowMs } = await startDevice(0, 'in a cache');
    for (const ahead of hours) noteServerDate(new Date(NOON_MS + ahead * HOUR_MS).toUTCString());
    expect([broadcastNowMs(), serverNowMs()]).toEqual([NOON_MS, NOON_MS]);
  },
);
