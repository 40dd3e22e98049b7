import { expect, it } from 'vitest';
import { delay } from '../core/timers';
import { bindFakePlatform } from './fake/fakePlatform';
import { ZorvanAppStateEventType } from './platformEvents';
import { ZorvanAppState } from './zorvanAppState';

function follow(beforeAppActive: (heard: string[]) => Promise<void>) {
  const { lifecycle } = bindFakePlatform();
  const appState = new ZorvanAppState();
  const heard: string[] = [];
  appState.initialize({ beforeAppActive: async () => void heard.push('replaced') });
  appState.initialize({ beforeAppActive: () => beforeAppActive(heard) });
  appState.addEventListener(ZorvanAppStateEventType.Change, (state) => heard.push(state));
  return { lifecycle, heard };
}

it('announces the foreground after the preparation, also when that fails', async () => {
  const { lifecycle, heard } = follow(async (steps) => {
    await Promise.resolve();
    steps.push('prepared');
    throw new Error('no network state');
  });
  lifecycle.setState('background');
  lifecycle.setState('active');
  await delay(0);

  expect(heard).toEqual(['background', 'prepared', 'active']);
});

it('does not announce a foreground that is over before it was prepared', async () => {
  const { lifecycle, heard } = follow(async () => {});
  lifecycle.setState('active');
  lifecycle.setState('background');
  await delay(0);

  expect(heard).toEqual(['background']);
});
