// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest';
import { EventEmitter } from '../core/EventEmitter';
import { BuildPlatform } from '../platform/buildPlatform';
import { onDevice } from '../testing/onDevice';
import { AppState } from './AppState';
import type { AppStatus } from './AppStatusStore';

afterEach(() => void vi.useRealTimers());

async function openFirstPage() {
  vi.useFakeTimers();
  await onDevice(BuildPlatform.Tizen);
  const { awaitFirstScreen } = await import('./firstScreen');
  const { pressBack } = await import('../testing/modalStage');

  let status = { appState: AppState.Loading, isSigningIn: false, isRetrying: false };
  const changes = new EventEmitter<{ changed: [] }>();
  const mount = vi.fn();
  awaitFirstScreen({ getStatus: () => status, onChange: (listener) => changes.on('changed', listener) }, mount);
  return {
    mount,
    pressBack,
    change(change: Partial<AppStatus>) {
      status = { ...status, ...change };
      changes.notify('changed');
    },
  };
}

type FirstPage = Awaited<ReturnType<typeof openFirstPage>>;

test.each<[what: string, cause: (page: FirstPage) => void, isLeaving: boolean]>([
  ['a screen', ({ change }) => change({ appState: AppState.Ready }), false],
  ['a question', ({ change }) => change({ isAgreementRequired: true }), false],
  ['a long wait', () => vi.advanceTimersByTime(8000), false],
  ['Back', ({ pressBack }) => pressBack(), true],
])('the interface is mounted once, for %s', async (_, cause, isLeaving) => {
  const page = await openFirstPage();
  page.change({ volatileCredentials: { username: 'demo' } });
  expect(page.mount).not.toHaveBeenCalled();
  cause(page);
  expect(page.mount.mock.calls).toEqual([[isLeaving]]);
  page.change({ appState: AppState.Ready });
  vi.advanceTimersByTime(8000);
  expect(page.mount).toHaveBeenCalledOnce();
});
