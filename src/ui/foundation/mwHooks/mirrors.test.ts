// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../../backoffice/core/boProxy';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { MWEvent, MWModulesEmitterEvent } from '../../../core/mwEvents';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ContentLocation } from '../../../playback/playerEvents';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { episodeOf, liveEventOf } from '../../../testing/mediaRecords';
import { act, advance, renderHook } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { useConfiguration } from './useConfiguration';
import { getLiveEventProps } from './useLiveEventProps';
import { invalidInterval, useNowDate } from './useNowDate';
import { useReportAppState } from './useReportAppState';
import { useToggleAudioMute } from './useToggleAudioMute';

const useFormats = () => useConfiguration(({ timeFormat }) => [timeFormat]);

function replaceServices(services: object): void {
  Object.assign(mw, services);
  act(() => mw.modulesEmitter.notify(MWModulesEmitterEvent.Reinitialized));
}

test('all readers of a setting share one subscription, which moves to new services and ends with the last', () => {
  const former = new EventEmitter();
  bindServices({ bo: former, configuration: { timeFormat: 'H' } });
  const on = vi.spyOn(former, 'on');
  const first = renderHook(useFormats);
  const second = renderHook(useFormats);
  expect(on).toHaveBeenCalledTimes(2);

  replaceServices({ bo: new EventEmitter(), configuration: { timeFormat: 'h' } });
  expect(first.result.current).toEqual(['h']);

  first.unmount();
  Object.assign(mw.configuration, { timeFormat: 'hh' });
  act(() => mw.bo.notify(BackOfficeEvent.BackOfficeConfigChanged));
  expect(second.result.current).toEqual(['hh']);
  second.unmount();
  expect(mw.bo.hasListeners(BackOfficeEvent.BackOfficeConfigChanged)).toBe(false);
});

test.each([
  [30, 60_000],
  [invalidInterval, 0],
])('a clock with the interval %i shows %i ms after 70 s', async (interval, shownMs) => {
  vi.useFakeTimers({ now: 0 });
  const { result } = renderHook(() => useNowDate(interval));
  await advance(70_000);
  expect(result.current.getTime()).toBe(shownMs);
});

test('a finished live event is grey, except on the watch list', () => {
  bindFakeModelContext({ nowMs: () => 9000 });
  const finished = liveEventOf({ start: new Date(0), end: new Date(1000) });
  expect(getLiveEventProps(finished)).toMatchObject({ isFinished: true, pictureFilter: [{ filterName: 'grayscale' }] });
  expect(getLiveEventProps(finished, ContentLocation.Watchlist).pictureFilter).toBeUndefined();
  expect(getLiveEventProps(episodeOf())).toEqual({});
});

test('the start is reported once, also when it succeeds only at the second try', async () => {
  vi.useFakeTimers();
  bindFakePlatform();
  bindServices({ system: { getNativeExitInfo: async () => ({ reason: 'crash' }) } });
  const notifyUIEvent = vi.fn();
  vi.spyOn(boProxy, 'reporter', 'get').mockReturnValue({ notifyUIEvent } as never);
  renderHook(useReportAppState);

  mw.clear();
  replaceServices({});
  mw.notify(MWEvent.Initialized);
  mw.notify(MWEvent.Initialized);
  await advance();
  expect(notifyUIEvent.mock.calls).toEqual([['appActive'], ['appExit', { reason: 'crash' }]]);
});

test('a choice of sound shows at once in every preview, reaches a player that starts later, and the last wins', async () => {
  vi.useFakeTimers();
  const state = { isReady: false, isMuted: true };
  const main = {
    isPlayerInitialized: () => state.isReady,
    isAudioMuted: () => state.isMuted,
    async setAudioMuted(isMuted: boolean) {
      await new Promise((resolve) => setTimeout(resolve, isMuted ? 50 : 10));
      state.isMuted = isMuted;
    },
  };
  bindServices({ players: { inUse: { main } } });
  const banner = renderHook(() => useToggleAudioMute(true)).result;
  const tile = renderHook(() => useToggleAudioMute(true)).result;

  await act(banner.current.toggleAudioMute);
  expect([banner.current.audioMuted, tile.current.audioMuted, state.isMuted]).toEqual([false, false, true]);

  state.isReady = true;
  act(() => void banner.current.applyAudioMute());
  await advance(100);
  expect(state.isMuted).toBe(false);

  act(() => void banner.current.toggleAudioMute());
  await advance(1);
  act(() => void tile.current.toggleAudioMute());
  await advance(100);
  expect(state.isMuted).toBe(false);
});

test('a reader that fails on new services keeps no other hook from moving to them', () => {
  bindServices({ bo: serviceWith({}), configuration: { timeFormat: 'H', dateFormat: 'D' } });
  renderHook(() => useConfiguration(({ dateFormat }) => dateFormat.length));
  const { result } = renderHook(useFormats);
  replaceServices({ bo: serviceWith({}), configuration: { timeFormat: 'h' } });
  expect(result.current).toEqual(['h']);
});
