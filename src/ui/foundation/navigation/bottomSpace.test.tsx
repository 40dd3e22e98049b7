// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { renderHook } from '../../../testing/render';
import { ChromecastContext } from '../ChromecastContext';
import { dimensions } from '../dimensions';
import { useExtraBottomHeight, useMenuSafeAreaPadding } from './bottomSpace';

const flags = vi.hoisted(() => ({ isBigScreen: false }));
vi.mock('../../../platform/flags', async (original) => Object.assign(flags, await original<object>()));

const { Disconnected, Connecting, MediaConnected } = ChromecastConnectionState;
const RECEIVER = { id: 'hall', name: 'Hall' };

function measure(current: ChromecastConnectionState, availableDevices: (typeof RECEIVER)[], remoteControlHeight = 0) {
  const cast = { connectionState: { current, previous: Disconnected }, availableDevices, remoteControlHeight };
  return renderHook(() => ({ room: useExtraBottomHeight(10), tabBar: useMenuSafeAreaPadding() }), {
    wrapper: ({ children }) => <ChromecastContext value={cast}>{children}</ChromecastContext>,
  }).result.current;
}

test.each([
  { shown: 'no cast control', state: Disconnected, devices: [], bars: 0 },
  { shown: 'the cast button', state: Disconnected, devices: [RECEIVER], bars: 1 },
  { shown: 'the cast status', state: Connecting, devices: [RECEIVER], bars: 1 },
  { shown: 'the cast remote control', state: MediaConnected, devices: [RECEIVER], bars: 1 },
])("a phone's list ends clear of the tab bar and $shown", ({ state, devices, bars }) => {
  flags.isBigScreen = false;
  const { room, tabBar } = measure(state, devices);
  expect(room).toBe(10 + tabBar + bars * dimensions.chromecast.statusBar.height);
});

test('the cast remote control takes as much room as it has measured', () => {
  flags.isBigScreen = false;
  const { room, tabBar } = measure(MediaConnected, [RECEIVER], 104);
  expect(room).toBe(10 + tabBar + 104);
});

test("a big screen's list leaves no room, also while casting", () => {
  flags.isBigScreen = true;
  expect(measure(MediaConnected, [RECEIVER]).room).toBe(0);
});
