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

it('fetches later code, also where the menu begins with another screen than home', async () => {
  bindFakePlatform();
  bindServices({ inactivityMonitor: { start() {}, stop() {}, reportActivity() {} } });
  await Promise.all([loadAllLaterCode(), LazyErrorPopup.preload()]);
  const load = vi.fn(async () => {});
  void codeOfFirstPause(load);
  vi.useFakeTimers();
  renderWithModals(<AppScreen root={{} as AppRoot} status={{ appState: AppState.Ready } as AppStatus} />);
  await advance(4000);
  await vi.waitFor(() => expect(load).toHaveBeenCalled());
});
