/*
 * Runs the whole bootstrap on a fake platform and checks when stored data survives a start, and
 * what happens if the storage fails to open. The helper records which of the two endings was
 * reached.
 */
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { captureLog } from '../testing/captureLog';
import { bootstrap } from './bootstrap';

async function boot(platform: ReturnType<typeof bindFakePlatform<Record<never, never>>>): Promise<string[]> {
  const outcome: string[] = [];
  // Developer mode sets the log's level as the application would.
  captureLog();
  await bootstrap({
    // The same instance that the test holds, so its storage can be inspected afterwards.
    createPlatform: () => platform,
    loadInterface: async () => ({ runApplication: () => outcome.push('mounted') }),
    onFailure: () => outcome.push('failed'),
  });
  return outcome;
}

// Only a switch that is on, at a start that is no reload, clears the storage.
it.each([
  { when: 'at a launch', reloaded: false, readSwitch: async () => true, isKept: false },
  { when: 'at a restart in place', reloaded: true, readSwitch: async () => true, isKept: true },
  { when: 'when it cannot be read', reloaded: false, readSwitch: () => Promise.reject(new Error()), isKept: true },
])('the switch that clears the cache keeps the storage $when: $isKept', async ({ reloaded, readSwitch, isKept }) => {
  const platform = bindFakePlatform({
    appSettings: { shouldClearCacheOnStart: readSwitch, shouldEnableDeveloperModeOnStart: async () => false },
  });
  platform.lifecycle.reloadState = { reloaded };
  platform.storage.items.set('item', 'value');

  // A switch that cannot be read must not stop the start either.
  expect(await boot(platform)).toEqual(['mounted']);
  expect(platform.storage.items.has('item')).toBe(isKept);
});

it('mounts nothing, and says so, when the storage does not open', async () => {
  const platform = bindFakePlatform();
  vi.spyOn(platform.storage, 'initialize').mockRejectedValue(new Error('no disk'));

  expect(await boot(platform)).toEqual(['failed']);
});
