// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { EventObject } from '../../../model/media/EventObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { act, renderHook } from '../../../testing/render';
import { NowContext } from '../../browse/now';
import { useDatePickerInfo } from './useDatePickerInfo';

const LATE_EVENING = new Date(2025, 5, 10, 23, 50).getTime();

const eventAt = (startMs: number) => new EventObject('', '', undefined, new Date(startMs), new Date(startMs + HOUR_MS));

beforeEach(() => {
  vi.useFakeTimers({ now: LATE_EVENING });
  bindFakeMiddleware({ configuration: { epgPastRange: 2, epgFutureRange: 2 } });
});

/** What the strip shows in its middle, as a day of the month. */
function setUp() {
  let event = eventAt(LATE_EVENING - HOUR_MS);
  const view = renderHook(() => useDatePickerInfo(event), {
    wrapper: ({ children }) => <NowContext value={Date.now()}>{children}</NowContext>,
  });
  return {
    readDay: () => view.result.current.dates[view.result.current.selectedDateIndex]?.getDate(),
    choose: (index: number) => act(() => view.result.current.setSelectedDateIndex(index)),
    pass(ms: number, next?: EventObject) {
      vi.setSystemTime(Date.now() + ms);
      event = next ?? event;
      view.rerender();
    },
  };
}

test('the guide goes on to the new day with the programme that begins it', () => {
  const { readDay, pass } = setUp();
  expect(readDay()).toBe(10);
  pass(5 * MINUTE_MS, eventAt(LATE_EVENING + 5 * MINUTE_MS));
  expect(readDay()).toBe(10);
  pass(10 * MINUTE_MS, eventAt(LATE_EVENING + 15 * MINUTE_MS));
  expect(readDay()).toBe(11);
  pass(0, eventAt(LATE_EVENING - 200 * HOUR_MS));
  expect(readDay(), 'for a replay that is older than the guide').toBe(9);
});

test('a day that the viewer has chosen stays over midnight and the next programme of the same day', () => {
  const { readDay, choose, pass } = setUp();
  choose(1);
  expect(readDay()).toBe(9);
  choose(7);
  expect(readDay()).toBe(9);
  pass(5 * MINUTE_MS, eventAt(LATE_EVENING + 5 * MINUTE_MS));
  pass(10 * MINUTE_MS);
  expect(readDay()).toBe(9);
});
