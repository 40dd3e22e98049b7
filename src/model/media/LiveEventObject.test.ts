import { expect, it } from 'vitest';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { game, liveEventOf } from '../../testing/mediaRecords';
import type { LiveStatus } from './LiveEventObject';
import { LiveEventObject } from './LiveEventObject';
import { EntitlementState, LiveEventNotification, SportEventType } from './mediaTypes';
import { PlaybackStreamObject } from './PlaybackStreamObject';

/** Answers the callbacks that are registered with the updater. */
function at(seconds: number, usesApi = true) {
  const callbacks: ((status: LiveStatus) => void)[] = [];
  bindFakeModelContext({
    nowMs: () => seconds * 1000,
    configuration: { liveEventLiveTimeWindow: 15_000 },
    liveEventStatusUpdater: {
      usesApi,
      addListener: (_, callback) => callbacks.push(callback),
      removeListener: (_, callback) => callbacks.includes(callback) && callbacks.splice(callbacks.indexOf(callback), 1),
    },
  });
  return callbacks;
}

it('takes its duration from its times only when the end is real and it has none', () => {
  at(0);
  const { metadata } = liveEventOf();
  expect(metadata.duration).toBe(100);
  expect(liveEventOf({ metadata, end: new Date(900_000) }).metadata.duration).toBe(100);
  expect(liveEventOf({ end: undefined }).metadata.duration).toBe(0);
});

it.each([
  { usesApi: false, isLive: true, seconds: 84, isActive: false, isInactive: true },
  { usesApi: false, isLive: false, seconds: 85, isActive: true, isInactive: false },
  { usesApi: false, isLive: true, seconds: 200, isActive: false, isInactive: false },
  { usesApi: true, isLive: false, seconds: 150, isActive: false, isInactive: true },
  { usesApi: true, isLive: true, seconds: 10, isActive: true, isInactive: false },
  { usesApi: true, isLive: false, seconds: 201, isActive: false, isInactive: false },
])('at $seconds, polled: $usesApi, live: $isLive, it is active: $isActive', (facts) => {
  at(facts.seconds, facts.usesApi);
  const event = liveEventOf({ isLive: facts.isLive });
  expect([event.getIsActive(), event.getIsInactive()]).toEqual([facts.isActive, facts.isInactive]);
});

it.each([
  { isLive: true, end: undefined, isOn: true },
  { isLive: false, end: undefined, isOn: false },
  { isLive: true, end: new Date(200_000), isOn: false },
])('three hours after its start, live: $isLive, with the end $end, it is on: $isOn', ({ isOn, ...fields }) => {
  const callbacks = at(3 * 3600);
  const event = new LiveEventObject({ ...liveEventOf(), ...fields });
  expect([event.isNow, !event.isPast]).toEqual([isOn, isOn]);
  event.liveStatusNotifier.on(LiveEventNotification.LiveStatusUpdate, () => {});
  callbacks[0]?.({ isLive: false });
  expect(event.isPast).toBe(true);
});

it('plays only when entitled', () => {
  at(150);
  const streams = [new PlaybackStreamObject('main', 'hls', 'main.m3u8')];
  expect(liveEventOf({ streams }).getPlayable()).toBe(streams[0]);
  expect(liveEventOf({ streams, entitlementState: EntitlementState.Unknown }).getPlayable()).toBeUndefined();
});

it('is followed once while anybody listens, and its listeners see the new state', () => {
  const callbacks = at(125);
  const event = liveEventOf();
  const seen: number[] = [];
  const listen = () =>
    event.liveStatusNotifier.on(LiveEventNotification.LiveStatusUpdate, () => seen.push(event.progress));
  expect([event.progress, callbacks.length]).toEqual([0, 0]);

  const [stopFirst, stopSecond] = [listen(), listen()];
  stopFirst();
  for (const tell of callbacks) tell({ isLive: true });
  expect(seen).toEqual([0.25]);

  stopSecond();
  expect(callbacks).toHaveLength(0);
  listen();
  expect(callbacks).toHaveLength(1);
});

it('keeps the game behind it off the watch list', () => {
  at(0);
  expect([game(), game(SportEventType.LiveEvent)].map((each) => each.isAllowedOnWatchList())).toEqual([true, false]);
});
