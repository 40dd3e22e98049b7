// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { AppRoutes } from '../core/AppRoutes';
import { EventEmitter } from '../core/EventEmitter';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { act, render } from '../testing/render';
import { bindServices, serviceWith } from '../testing/serviceStage';
import { App } from './App';
import type { AppRoot } from './AppRoot';
import { AppState } from './AppState';
import { openRoute } from './navigation/fromOutside';

vi.mock('./AppScreen', () => ({ AppScreen: () => null }));
vi.mock('./navigation/fromOutside', () => ({ openRoute: vi.fn() }));

it('opens the screen that the system has asked for once, however often the application becomes ready', async () => {
  bindFakePlatform();
  const getStartRouteName = vi.fn(async () => AppRoutes.Zapper);
  const services = { customer: serviceWith({}), eas: serviceWith({}), popupNotifications: serviceWith({}) };
  bindServices({ ...services, system: { getStartRouteName } });
  const changes = new EventEmitter<{ changed: [] }>();
  let status = { appState: AppState.Loading };
  const root = {
    signIn: {},
    getStatus: () => status,
    onChange: (listener: () => void) => changes.on('changed', listener),
  };
  render(<App root={root as unknown as AppRoot} />);

  expect(getStartRouteName).not.toHaveBeenCalled();
  for (const appState of [AppState.Ready, AppState.LoadingProfileChange, AppState.Ready]) {
    status = { appState };
    await act(async () => changes.notify('changed'));
  }
  await vi.waitFor(() => expect(openRoute).toHaveBeenCalledExactlyOnceWith(AppRoutes.Zapper));
  expect(getStartRouteName).toHaveBeenCalledOnce();
});
