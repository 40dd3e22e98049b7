// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { qrCodeCredentials } from '../../../backoffice/core/sso/credentials';
import type { QRCodeToken } from '../../../backoffice/core/sso/SSOAdapter';
import type { DelegatedPromise } from '../../../core/delegatedPromise';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, advance, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { AppContext, noAppContext } from '../../../ui/foundation/AppContext';
import { QRCodeLoginDetails } from './QRCodeLoginDetails';

it('waits for an approval exactly while a fresh code is shown, and asks a service in trouble once a minute', async () => {
  bindFakePlatform();
  await speakEnglish();
  vi.useFakeTimers();
  const requests: DelegatedPromise<QRCodeToken>['delegate'][] = [];
  const stopPendingLoginProcess = vi.fn(async () => {});
  const bo = serviceWith({
    stopPendingLoginProcess,
    getQRCodeToken() {
      const { promise, delegate } = createDelegatedPromise<QRCodeToken>();
      requests.push(delegate);
      return promise;
    },
  });
  bindServices({ bo, configuration: { userCodeAuthenticationEnabled: true } });
  const login = vi.fn(() => new Promise<boolean>(() => {}));
  renderWithModals(
    <AppContext value={{ ...noAppContext, login }}>
      <QRCodeLoginDetails />
    </AppContext>,
  );
  const token = { userCode: 'ABCD-1234', verificationUri: 'https://tv.example', completeVerificationUri: '' };
  const answer = async (code?: object) => {
    await act(async () => {
      const request = requests.pop();
      if (code) request?.resolve(code as QRCodeToken);
      else request?.reject(new Error('down'));
    });
  };
  const expire = () => act(() => bo.notify(BackOfficeEvent.AuthenticationQRCodeExpired));
  const button = () => screen.getByTestId('button_refresh');
  const refresh = () => fireEvent.click(button());
  const shownCode = () => screen.getByTestId('text_user_code').textContent;

  await answer(token);
  expect([login.mock.calls, shownCode()]).toEqual([[[qrCodeCredentials]], 'ABCD-1234']);
  expire();
  expect([stopPendingLoginProcess.mock.calls.length, shownCode()]).toEqual([1, '□□□□-□□□□']);

  refresh();
  expire();
  await answer(token);
  expect([login.mock.calls.length, shownCode()]).toEqual([1, '□□□□-□□□□']);

  refresh();
  await answer();
  expect(screen.getByTestId('text_cooldown').textContent).toBe('You can try again in 1 minute 0 seconds.');
  refresh();
  expect(requests).toEqual([]);
  await advance(60_000);
  refresh();
  await answer(token);
  expect([login.mock.calls.length, shownCode()]).toEqual([2, 'ABCD-1234']);

  // A code that nobody can approve is no more than one that could not be had.
  act(() => bo.notify(BackOfficeEvent.LoginError, new MWError(MWErrorType.SSOTokenEndpointUnexpectedError)));
  expect(screen.getByRole('status').textContent).toMatch(/couldn’t get/);
  expect(screen.getByTestId('text_cooldown').textContent).toBe('You can try again in 1 minute 0 seconds.');
});
