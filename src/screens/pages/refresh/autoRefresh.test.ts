// @vitest-environment jsdom
import { expect, it, onTestFinished, vi } from 'vitest';
import { ComponentType } from '../../../cms/componentTypes';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { BuildPlatform } from '../../../platform/buildPlatform';
import { FakeLifecycle } from '../../../platform/fake/fakePlatform';
import { onDevice } from '../../../testing/onDevice';
import { componentOf } from '../../../testing/pageRecords';
import { act, advance, fireEvent, renderHook } from '../../../testing/render';
import { createRefreshRecords } from './refreshRecords';

const every = (minutes: number, type = ComponentType.Swimlane) =>
  componentOf('row', type, { autoRefreshTimeInMinutes: minutes });

/**
 * Sets the platform before it imports the modules under test, because they take flags such as
 * `isDesktopBrowser` as constants.
 */
async function setUp(platform = BuildPlatform.Tizen) {
  const lifecycle = new FakeLifecycle();
  const { bindFakeMiddleware } = await onDevice(platform, { lifecycle });
  // In seconds: a row counts as left alone after 15 of them.
  bindFakeMiddleware({ configuration: { swimlaneAutorefreshIdleTime: 15 } });
  (await import('../../../platform/zorvanAppState')).zorvanAppState.initialize({ beforeAppActive: async () => {} });
  const { autoRefreshEventEmitter, AutoRefreshEvent } = await import('../../browse/data/autoRefreshEvents');
  // One entry for each announcement, holding the numbers of its rows.
  const announced: number[][] = [];
  onTestFinished(
    autoRefreshEventEmitter.on(AutoRefreshEvent.Refresh, (due) => announced.push(due.map(({ row }) => row))),
  );
  const modules = {
    ...(await import('./useSwimlaneAutoRefresh')),
    ...(await import('../../../ui/kit/modal/portals/ModalStack')),
  };
  vi.useFakeTimers();
  const dueWithin = async (ms: number) => {
    await advance(ms);
    // Hands over the announcements and empties the list, so each call shows only what came since
    // the last one.
    return announced.splice(0);
  };
  return { ...modules, lifecycle, dueWithin };
}

async function showStack(minutes: number[], platform?: BuildPlatform) {
  const stage = await setUp(platform);
  const rows = minutes.map((count) => every(count));
  // A mock, so that a test can count the renders.
  const useStack = vi.fn(() => stage.useSwimlaneAutoRefresh('Test', rows));
  const { result, unmount } = renderHook(useStack);
  return { ...stage, ...result.current, useStack, unmount };
}

it('makes records only for rows that ask and can, but counts all rows', () => {
  // The first two are types that can't be refreshed and the third asks for no refresh. Half a
  // minute is rounded up to 1, and the row keeps its number 3 in the whole list.
  const rows = [every(1, ComponentType.SwimlaneMenu), every(1, ComponentType.Hotspot), every(0), every(0.5)];
  expect(createRefreshRecords(rows, 7)).toMatchObject([{ row: 3, autoRefreshTimeInMinutes: 1, lastRefresh: 7 }]);
});

it('announces each row at its own pace, until the screen is gone', async () => {
  const { dueWithin, unmount, setFocusedSwimlane } = await showStack([0.5, 3]);
  // The checks fall at minutes 1, 2 and 3. The row of half a minute is due at each, that of three
  // minutes at the last, where both share one announcement.
  expect(await dueWithin(3 * MINUTE_MS)).toEqual([[0], [0], [0, 1]]);
  // Sets the idle timer going as well, so that the unmount has two timers to stop.
  setFocusedSwimlane({ focusedRowIndex: 0 });
  unmount();
  expect(vi.getTimerCount()).toBe(0);
});

it('holds a due row back while the focus moves within it, and renders nothing for that', async () => {
  const { dueWithin, setFocusedSwimlane, useStack } = await showStack([1]);
  // Each move starts the 15 seconds anew, so the row that falls due at 60 seconds is held.
  for (let index = 0; index < 9; index++) {
    setFocusedSwimlane({ focusedRowIndex: 0, focusedElementIndex: index });
    expect(await dueWithin(10 * SECOND_MS)).toEqual([]);
  }
  // The last move was at 80 seconds and the loop ends at 90, so the row is freed at 95.
  expect(await dueWithin(5 * SECOND_MS)).toEqual([[0]]);
  expect(useStack).toHaveBeenCalledOnce();
});

it('rests under a popup, and refreshes every row, once, at the return to the foreground', async () => {
  const { dueWithin, modalStack, lifecycle, setFocusedSwimlane } = await showStack([2, 30]);
  let popup = '';
  act(() => {
    popup = modalStack.allocate(0, true);
  });
  expect(await dueWithin(5 * MINUTE_MS)).toEqual([]);
  act(() => modalStack.release(popup));
  // The time under the popup counts: the row of two minutes is due at the first check, that of
  // thirty is not.
  expect(await dueWithin(MINUTE_MS)).toEqual([[0]]);

  // Makes row 1 the busy one, to show that the return to the foreground refreshes it all the same.
  setFocusedSwimlane({ focusedRowIndex: 1 });
  await act(async () => lifecycle.setState('background'));
  expect(await dueWithin(5 * MINUTE_MS)).toEqual([]);
  await act(async () => lifecycle.setState('active'));
  // One announcement and not two, as the check a minute later finds both rows freshly stamped.
  expect(await dueWithin(MINUTE_MS)).toEqual([[0, 1]]);
});

it('in a desktop browser holds the hovered row back for as long as the mouse moves', async () => {
  const { dueWithin, setHoveredSwimlaneIndex } = await showStack([1, 0], BuildPlatform.Web);
  setHoveredSwimlaneIndex(true, 0);
  // Reports the leaving of a row that is not the hovered one. It must not free row 0.
  setHoveredSwimlaneIndex(false, 1);
  for (let step = 0; step < 9; step++) {
    fireEvent.mouseMove(document.body);
    expect(await dueWithin(10 * SECOND_MS)).toEqual([]);
  }
  // The idle time is looked at every 15 seconds. At 90 the mouse has rested for only 10, so the
  // row is freed at 105.
  expect(await dueWithin(15 * SECOND_MS)).toEqual([[0]]);
});
