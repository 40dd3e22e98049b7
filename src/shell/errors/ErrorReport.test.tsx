// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { codeOfFirstPause, loadAllLaterCode } from '../../core/loadCode';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { renderWithModals } from '../../testing/modalStage';
import { LazyErrorPopup } from '../../ui/kit/modal/lazyPopups';
import { ErrorReport } from './ErrorReport';

it('fetches what shows the facts, also where the first screen of all has failed', async () => {
  bindFakePlatform();
  // The rest, which would still be on its way at the end of the test.
  await Promise.all([loadAllLaterCode(), LazyErrorPopup.preload()]);
  const load = vi.fn(async () => {});
  void codeOfFirstPause(load);
  renderWithModals(<ErrorReport />);
  await vi.waitFor(() => expect(load).toHaveBeenCalled(), 5000);
});
