// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals } from '../../../testing/modalStage';
import { bindServices } from '../../../testing/serviceStage';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { openLogSharing } from './openLogSharing';

vi.hoisted(() => vi.stubEnv('VITE_BUILD_PLATFORM', 'phonebrowser'));

it('shares the logs of a phone at each press', async () => {
  const share = vi.fn(async () => {});
  const files = { getLogPaths: async () => [], syncLogFiles: async () => {}, remove: async () => {} };
  const logFiles = { ...files, share, upload: async () => {}, setLimitPerLogEnabled: () => {} };
  bindFakePlatform({ loadLogFiles: async () => logFiles });
  bindServices({ configuration: { isEnabledSharingLogs: true } });
  renderWithModals(<DialogHost />);
  await openLogSharing();
  await openLogSharing();
  expect(share).toHaveBeenCalledTimes(2);
});
