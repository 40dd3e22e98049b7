// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, test } from 'vitest';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { mw } from '../../../core/mw';
import { MWEvent } from '../../../core/mwEvents';
import { PVREvent } from '../../../model/recordings/recordingTypes';
import { PipModeTransitionType } from '../../../platform/nativeSystem';
import { NativeNotificationEvent } from '../../../services/system/systemEvents';
import { act, renderHook } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { useFilteredRoutes, useFilteredScreens } from './useFilteredRoutes';
import { ScreenFocusContext } from './useIsScreenFocused';
import { usePipModeState } from './usePipModeState';
import { useShouldRenderMenu } from './useShouldRenderMenu';

test('the recordings leave the menus only once a quota has come', () => {
  const pvr = serviceWith({});
  bindServices({ pvr, configuration: { isNPVRPossible: false } });
  const entries = ['home', 'pvr', 'pvr_2'].map((name) => ({ name, appRoute: name }));
  const { result } = renderHook(() => [useFilteredRoutes(entries), useFilteredScreens(entries)]);
  expect(result.current[0]).toBe(entries);
  act(() => pvr.notify(PVREvent.PVRQuotaChanged));
  expect(result.current.map((list) => list.map(({ name }) => name))).toEqual([['home'], ['home', 'pvr_2']]);
});

test.each([
  { configuration: {}, shown: [false, true, false] },
  { configuration: { isLauncher: true }, shown: [true, true, true] },
  { configuration: { blockedMobileWebApp: true }, shown: [false, false, false] },
  { configuration: { isLauncher: true, enabledRegistrationAppStoreRedirection: true }, shown: [false, false, false] },
])('with $configuration the tab bar is $shown at first, started and signed out', ({ configuration, shown }) => {
  bindServices({ configuration, bo: serviceWith({}) });
  const { result } = renderHook(() => useShouldRenderMenu(true));
  const atFirst = result.current;
  act(() => mw.notify(MWEvent.Initialized));
  const started = result.current;
  act(() => mw.bo.notify(BackOfficeEvent.LoggedOut));
  expect([atFirst, started, result.current]).toEqual(shown);
});

test('a screen that is covered while the window shrinks catches up when it returns', () => {
  const system = serviceWith({ pictureInPictureEnabled: false });
  bindServices({ system });
  let isFocused = true;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ScreenFocusContext value={isFocused}>{children}</ScreenFocusContext>
  );
  const { result, rerender } = renderHook(usePipModeState, { wrapper });
  for (const transitionType of [PipModeTransitionType.EnablePipMode, 7]) {
    act(() => system.notify(NativeNotificationEvent.PipModeTransitionStartedEvent, { transitionType }));
  }
  isFocused = false;
  rerender();
  system.pictureInPictureEnabled = true;
  act(() => system.notify(NativeNotificationEvent.PipModeChangedEvent, { enabled: true }));
  expect(result.current).toBe('Enabling');
  isFocused = true;
  rerender();
  expect(result.current).toBe('Enabled');
});
