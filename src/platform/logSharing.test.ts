/*
 * Checks `shareLogs` against log files held in memory: a big screen uploads them to an address and
 * then removes them, while a phone only hands the title to `share`.
 */
import { expect, it, vi } from 'vitest';
import { onDevice } from '../testing/onDevice';
import { BuildPlatform } from './buildPlatform';
import type { LogFiles } from './logFiles';

async function logsOn(platform: BuildPlatform) {
  let paths: readonly string[] = ['file:///logs/app.1.log'];
  const files = {
    getLogPaths: async () => paths,
    syncLogFiles: async () => {},
    setLimitPerLogEnabled: () => {},
    upload: vi.fn<LogFiles['upload']>(),
    async remove(removed: readonly string[]) {
      paths = paths.filter((path) => !removed.includes(path));
    },
    share: vi.fn<LogFiles['share']>(),
  };
  await onDevice(platform, { loadLogFiles: async () => files });
  // `flags` settles the platform as it loads, so this import has to come after `onDevice`.
  return { files, ...(await import('./logSharing')) };
}

it('uploads the files of a big screen, and deletes them only once they have arrived', async () => {
  const { files, shareLogs, getLogPaths } = await logsOn(BuildPlatform.AndroidTV);
  // Spent by the second call, since the empty address throws before `upload` is reached. The third
  // call then succeeds.
  files.upload.mockRejectedValueOnce(new Error('unreachable'));
  await expect(shareLogs('Logs', '')).rejects.toThrow('Log server address is empty');
  await expect(shareLogs('Logs', 'server')).rejects.toThrow('unreachable');
  await shareLogs('Logs', 'server');

  // The name is what follows the last slash. Had the failed upload removed the path, this form
  // would be empty.
  const form = [{ name: 'app.1.log', uri: 'file:///logs/app.1.log', type: 'text/plain' }];
  expect(files.upload).toHaveBeenLastCalledWith(form, 'server');
  expect(await getLogPaths()).toEqual([]);
});

it('needs no address on a phone', async () => {
  const { files, shareLogs } = await logsOn(BuildPlatform.IOS);
  await shareLogs('Logs');
  expect(files.share).toHaveBeenCalledWith('Logs');
});
