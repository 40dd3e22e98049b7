// @vitest-environment jsdom
import type { Mock } from 'vitest';
import { beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { Customer } from '../../../services/customer/Customer';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { fireEvent, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { ActivateAccountScreen } from './ActivateAccount';

let activateAccount: Mock<typeof Customer.activateAccount>;

beforeEach(async () => {
  activateAccount = vi.spyOn(Customer, 'activateAccount');
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
  bindServices({
    bo: { isLoggedIn: false },
    configuration: {},
    customer: {},
    inactivityMonitor: { setFocusedRouteName() {} },
  });
});

it.each([
  { what: 'is good', failure: undefined, told: /account is active$/ },
  { what: 'was used before', failure: MWErrorType.AccountAlreadyConfirmed, told: /active already/ },
  { what: 'is too old', failure: MWErrorType.ConfirmationCodeExpired, told: /didn’t work/ },
  { what: 'finds no service', failure: MWErrorType.NetworkRequestFailed, told: /right now/ },
])('a link that $what says so', async ({ failure, told }) => {
  if (failure) activateAccount.mockRejectedValueOnce(new MWError(failure));
  else activateAccount.mockResolvedValueOnce();
  renderWithModals(<ActivateAccountScreen />, { accountId: 'a', code: '1' });
  await screen.findByText(told);
  expect(activateAccount.mock.calls).toEqual([['a', '1']]);
});

it('has a code typed that the link lacks, and typed again when it is wrong', async () => {
  activateAccount.mockRejectedValueOnce(new MWError(MWErrorType.AccountActivationTokenInvalid)).mockResolvedValueOnce();
  renderWithModals(<ActivateAccountScreen />, { accountId: 'a' });
  const enter = (code: string) => {
    const input = screen.getByTestId('input_code').querySelector('input') ?? document.body;
    fireEvent.change(input, { target: { value: code } });
    fireEvent.click(screen.getByTestId('button_submit'));
  };
  enter('1');
  await screen.findByText(/code is wrong/);
  enter('2');
  await screen.findByText(/account is active$/);
});
