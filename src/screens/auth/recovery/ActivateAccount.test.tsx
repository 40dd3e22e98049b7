// @vitest-environment jsdom
import type { ReactNode } from 'react';
import type { Mock } from 'vitest';
import { beforeEach, expect, it, vi } from 'vitest';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { Customer } from '../../../services/customer/Customer';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { fireEvent, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { ActivateAccountScreen } from './ActivateAccount';

const route = vi.hoisted(() => ({ params: {} }));
vi.mock('../../../ui/frame/navigation/useNavigation', () => ({
  useNavigation: () => ({}),
  useRouteParams: () => route.params,
}));
vi.mock('../../../ui/frame/screen/ZorvanScreenContainer', () => ({
  ZorvanScreenContainer: ({ children }: { readonly children: ReactNode }) => children,
}));

let activateAccount: Mock<typeof Customer.activateAccount>;

beforeEach(async () => {
  activateAccount = vi.spyOn(Customer, 'activateAccount');
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
  bindServices({ bo: { isLoggedIn: false }, configuration: {}, customer: {} });
});

it.each([
  { what: 'is good', failure: undefined, told: /account is active$/ },
  { what: 'was used before', failure: MWErrorType.AccountAlreadyConfirmed, told: /active already/ },
  { what: 'is too old', failure: MWErrorType.ConfirmationCodeExpired, told: /didn’t work/ },
  { what: 'finds no service', failure: MWErrorType.NetworkRequestFailed, told: /right now/ },
])('a link that $what says so', async ({ failure, told }) => {
  route.params = { accountId: 'a', code: '1' };
  if (failure) activateAccount.mockRejectedValueOnce(new MWError(failure));
  else activateAccount.mockResolvedValueOnce();
  renderWithModals(<ActivateAccountScreen />);
  await screen.findByText(told);
  expect(activateAccount.mock.calls).toEqual([['a', '1']]);
});

it('has a code typed that the link lacks, and typed again when it is wrong', async () => {
  route.params = { accountId: 'a' };
  activateAccount.mockRejectedValueOnce(new MWError(MWErrorType.AccountActivationTokenInvalid)).mockResolvedValueOnce();
  renderWithModals(<ActivateAccountScreen />);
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
