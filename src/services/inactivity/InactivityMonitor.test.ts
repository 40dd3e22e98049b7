import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { loadAllLaterCode } from '../../core/loadCode';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { WakeupDetector } from '../../platform/WakeupDetector';
import { zorvanAppState } from '../../platform/zorvanAppState';
import type { InactivityTimeouts } from './InactivityMonitor';
import { InactivityMonitor } from './InactivityMonitor';
import { UserInactivityState } from './inactivityEvents';

// Loading takes real time, which a fake clock doesn't give.
await loadAllLaterCode();

/** When the checks begin. */
const START_MS = MINUTE_MS / 2;
const KEY = AsyncStorageKey.StreamingInactivityTimeoutInMinutes;

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

async function startMonitor(settings: InactivityTimeouts = {}, stored?: string) {
  const platform = bindFakePlatform();
  if (stored) platform.storage.items.set(KEY, stored);
  const monitor = new InactivityMonitor(zorvanAppState, new WakeupDetector());
  monitor.initialize({ uiInactivityTimeout: 10, uiInactivityReactionTimeout: 60, ...settings });
  const heard: string[] = [];
  for (const state of Object.values(UserInactivityState)) {
    monitor.on(state, () => heard.push(`${monitor.userInactivityState} ${Date.now() / MINUTE_MS}`));
  }
  monitor.start();
  await vi.advanceTimersByTimeAsync(START_MS);
  return { ...platform, monitor, heard };
}

it.each([
  { route: 'search', settings: {}, minutes: 10 },
  { route: AppRoutes.Home, settings: { uiInactivityHomeScreenTimeout: 3 }, minutes: 3 },
  { route: AppRoutes.Home, settings: { uiInactivityHomeScreenTimeout: -1 }, minutes: undefined },
  { route: AppRoutes.Zapper, settings: {}, minutes: 10 },
  { route: AppRoutes.Zapper, settings: { uiDefaultStreamingInactivityTimeout: 240 }, minutes: 240 },
  { route: AppRoutes.Zapper, settings: { uiDefaultStreamingInactivityTimeout: 240 }, stored: '30', minutes: 30 },
  { route: AppRoutes.Zapper, settings: { uiDefaultStreamingInactivityTimeout: 240 }, stored: '0', minutes: undefined },
])(
  'on $route with $settings and $stored stored, suspects after $minutes',
  async ({ route, settings, stored, minutes }) => {
    const { monitor, heard } = await startMonitor(settings, stored);
    monitor.setFocusedRouteName(route);
    vi.advanceTimersByTime(5 * HOUR_MS);

    expect(heard).toEqual(minutes ? [`SuspectedInactive ${minutes}`, `Inactive ${minutes + 1}`] : []);
  },
);

it('counts from the last activity, and a reaction ends the suspicion', async () => {
  const { monitor, heard } = await startMonitor();
  vi.advanceTimersByTime(5 * MINUTE_MS);
  monitor.reportActivity();
  vi.advanceTimersByTime(10.5 * MINUTE_MS);
  monitor.reportActivity();
  vi.advanceTimersByTime(9 * MINUTE_MS);

  expect(heard).toEqual(['SuspectedInactive 15.5', 'Active 16']);
});

it('declares nobody inactive in the background', async () => {
  const { monitor, lifecycle } = await startMonitor();
  lifecycle.setState('background');
  vi.advanceTimersByTime(HOUR_MS);

  expect(monitor.userInactivityState).toBe(UserInactivityState.SuspectedInactive);
});

it('takes a wake-up for activity, and counts from it', async () => {
  const { heard } = await startMonitor();
  vi.setSystemTime(HOUR_MS);
  vi.advanceTimersByTime(11.5 * MINUTE_MS);

  expect(heard).toEqual(['Active 60.5', 'Active 61', 'SuspectedInactive 71']);
});

it('keeps no timer when it is switched off or stopped', async () => {
  await startMonitor({ uiInactivityTimeout: 0 });
  expect(vi.getTimerCount()).toBe(0);

  const { monitor } = await startMonitor();
  monitor.start();
  vi.advanceTimersByTime(10 * MINUTE_MS);
  monitor.uninitialize();
  expect(vi.getTimerCount()).toBe(0);
});

it("goes by the viewer's first choice where the operator has no timeouts", async () => {
  const { monitor, heard } = await startMonitor({ uiInactivityTimeout: 0 });
  monitor.setFocusedRouteName(AppRoutes.Zapper);
  await (await monitor.work.get()).setStreamingTimeoutInMinutes(30);
  vi.advanceTimersByTime(HOUR_MS);
  expect(heard).toEqual(['SuspectedInactive 30', 'Inactive 31']);
});

it("applies the viewer's timeout only when it is stored", async () => {
  const { monitor, storage } = await startMonitor();
  const work = await monitor.work.get();
  await work.setStreamingTimeoutInMinutes(-5);
  storage.setItem = () => Promise.reject(new Error('full'));
  await expect(work.setStreamingTimeoutInMinutes(30)).rejects.toThrow('full');

  expect([storage.items.get(KEY), await work.getStreamingTimeoutInMinutes()]).toEqual(['0', 0]);
});
