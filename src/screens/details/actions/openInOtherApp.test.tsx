// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { fireEvent, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { openInOtherApp } from './openInOtherApp';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
});

it.each([
  { button: 'button_ok', stores: [['Harbour']] },
  { button: 'button_cancel', stores: [] },
])('opens the store of an application that is missing only for who presses $button', async ({ button, stores }) => {
  const openAppStore = vi.fn(async () => {});
  const openExternalLink = () => Promise.reject(new Error('Nothing opens it'));
  bindServices({ system: { openExternalLink, openAppStore } });
  renderWithModals(<DialogHost />);
  const opening = openInOtherApp({ url: 'harbour://film', provider: 'Harbour' });
  fireEvent.click(await screen.findByTestId(button));
  await opening;
  expect(openAppStore.mock.calls).toEqual(stores);
});
