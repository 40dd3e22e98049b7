// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { codeOfFirstPause, loadAllLaterCode } from '../core/loadCode';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { renderWithModals } from '../testing/modalStage';
import { advance } from '../testing/render';
import { bindServices } from '../testing/serviceStage';
import { LazyErrorPopup } from '../ui/kit/modal/lazyPopups';
import type { AppRoot } from './AppRoot';
import { AppScreen } from './AppScreen';
import { AppState } from './AppState';
import type { AppStatus } from './AppStatusStore';

it.each([
  { where: 'the menu begins with another screen than home', appState: AppState.Ready },
  { where: 'a link leads past the sign-in form', appState: AppState.LoginScreen },
  { where: 'the subscription has run out', appState: AppState.RenewSubscription },
])('fetches later code, also where $where', async ({ appState }) => {
  bindFakePlatform();
  bindServices({ inactivityMonitor: { start() {}, stop() {}, reportActivity() {} } });
  await Promise.all([loadAllLaterCode(), LazyErrorPopup.preload()]);
  const load = vi.fn(async () => {});
  void codeOfFirstPause(load);
  vi.useFakeTimers();
  renderWithModals(<AppScreen root={{} as AppRoot} status={{ appState } as AppStatus} />);
  await advance(4000);
  await vi.waitFor(() => expect(load).toHaveBeenCalled());
});
