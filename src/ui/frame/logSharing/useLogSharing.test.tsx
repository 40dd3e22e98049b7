// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { pressBack, renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { ShareLogsButton } from './ShareLogsButton';

vi.hoisted(() => vi.stubEnv('VITE_BUILD_PLATFORM', 'stbbrowser'));

const upload = vi.fn(async () => {});

beforeAll(async () => {
  boProxy.reportersBuilder = new ReportersBuilder();
  const files = { getLogPaths: async () => [], syncLogFiles: async () => {}, remove: async () => {} };
  const logFiles = { ...files, upload, setLimitPerLogEnabled: () => {}, share: async () => {} };
  bindFakePlatform({ loadLogFiles: async () => logFiles });
  await speakEnglish();
  await loadAllTexts();
  bindServices({ configuration: { isEnabledSharingLogs: true } });
});

const press = (testID: string) => act(async () => void fireEvent.click(screen.getByTestId(testID)));
const field = () => screen.getByTestId('text_input') as HTMLInputElement;
const type = (value: string) => act(async () => void fireEvent.change(field(), { target: { value } }));
const expectNoPopup = () => expect(screen.queryByTestId('modal')).toBeNull();

it('asks a television’s tester for the address until the logs have arrived, and remembers it', async () => {
  renderWithModals(<ShareLogsButton />);
  await press('button_share_logs');
  expect(screen.getByTestId('button_ok').getAttribute('aria-disabled')).toBe('true');
  pressBack();
  expect(screen.getByRole('textbox', { name: /log server/ })).toBe(field());
  await press('button_cancel');
  expectNoPopup();

  upload.mockRejectedValueOnce(new Error('unreachable'));
  await press('button_share_logs');
  await type('box:8000');
  await press('button_ok');
  expect(screen.getByTestId('popup_message_1').textContent).toMatch(/couldn’t be shared/);
  await press('button_cancel');

  await press('button_share_logs');
  expect(field().value).toBe('box:8000');
  await press('button_ok');
  expect(screen.getByTestId('popup_title').textContent).toBe('Logs sent');
  expect(upload).toHaveBeenLastCalledWith([], 'box:8000');
  await press('button_cancel');
  expectNoPopup();
});

it('lets a tester go who has waited long enough for a server that says nothing', async () => {
  const { promise, delegate } = createDelegatedPromise();
  upload.mockReturnValueOnce(promise);
  renderWithModals(<ShareLogsButton />);
  await press('button_share_logs');
  await type('box:8000');
  await press('button_ok');
  expect(screen.queryByTestId('modal')).not.toBeNull();
  pressBack();
  expectNoPopup();
  await act(async () => delegate.resolve());
  expectNoPopup();
});

it('offers it to developers also where the operator keeps it from viewers', () => {
  bindServices({ configuration: { isEnabledSharingLogs: false } });
  renderWithModals(<ShareLogsButton />);
  expect(screen.queryByTestId('button_share_logs')).toBeNull();
  renderWithModals(<ShareLogsButton isForDevelopers />);
  expect(screen.queryByTestId('button_share_logs')).not.toBeNull();
});
