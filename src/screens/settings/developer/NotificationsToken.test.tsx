// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { platformServices } from '../../../platform/platformServices';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { NotificationsToken } from './NotificationsToken';

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  { token: 'secret-token', isCopied: true },
  { token: '', isCopied: false },
])('copies the token "$token" without showing it, or tells that there is none', async ({ token, isCopied }) => {
  const writeText = vi.fn(async (_text: string) => {});
  vi.stubGlobal('navigator', Object.assign(Object.create(navigator), { clipboard: { writeText } }));
  Object.assign(platformServices, { pushNotifications: { getToken: async () => token } });
  renderWithModals(<NotificationsToken />);
  await act(async () => void fireEvent.click(screen.getByText('Copy')));
  expect(writeText.mock.calls).toEqual(isCopied ? [[token]] : []);
  expect(screen.queryAllByTestId('popup_message_1')).toHaveLength(isCopied ? 0 : 1);
  if (isCopied) expect(document.body.textContent).not.toContain(token);
});
