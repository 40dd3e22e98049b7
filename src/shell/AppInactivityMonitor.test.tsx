// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { zorvanAppState } from '../platform/zorvanAppState';
import { act, fireEvent, render } from '../testing/render';
import { bindServices } from '../testing/serviceStage';
import { nativeActionEmitter } from '../ui/kit/input/nativeActionEmitter';
import { KeyState, NativeActions } from '../ui/kit/input/nativeActions';
import { AppInactivityMonitor } from './AppInactivityMonitor';

it('watches while the application is in front, and hears of the mouse, and of every key as it is released', async () => {
  const { lifecycle } = bindFakePlatform();
  zorvanAppState.initialize({ beforeAppActive: async () => {} });
  const monitor = { start: vi.fn(), stop: vi.fn(), reportActivity: vi.fn() };
  bindServices({ inactivityMonitor: monitor });
  const { unmount } = render(<AppInactivityMonitor />);
  expect([monitor.start, monitor.reportActivity].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);

  nativeActionEmitter.pushNativeAction(NativeActions.Back, KeyState.KeyDown);
  expect(monitor.reportActivity).toHaveBeenCalledTimes(1);
  nativeActionEmitter.pushNativeAction(NativeActions.Back, KeyState.KeyUp);
  fireEvent.mouseMove(document.body);
  expect(monitor.reportActivity).toHaveBeenCalledTimes(3);

  await act(async () => lifecycle.setState('background'));
  expect(monitor.stop).toHaveBeenCalledOnce();
  await act(async () => lifecycle.setState('active'));
  expect(monitor.start).toHaveBeenCalledTimes(2);

  unmount();
  nativeActionEmitter.pushNativeAction(NativeActions.Up);
  expect(monitor.reportActivity).toHaveBeenCalledTimes(4);
});
