// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import type { BOUserActionRequiredPayload } from '../../backoffice/core/backOfficeEvents';
import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { AppRoutes } from '../../core/AppRoutes';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { MINUTE_MS } from '../../core/time';
import { loadAllTexts } from '../../i18n/translationLoader';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import {
  AccountAlreadyRegisteredPopup,
  AccountAlreadyRegisteredPopupType,
} from '../../screens/auth/AccountAlreadyRegisteredPopup';
import { CustomerEvent } from '../../services/customer/customerEvents';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { act, fireEvent, screen } from '../../testing/render';
import { bindServices, serviceWith } from '../../testing/serviceStage';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { registerScreens } from '../../ui/frame/screenTable';
import { LazyErrorPopup, LazyMessagePopup } from '../../ui/kit/modal/lazyPopups';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { AppErrorHandler } from './AppErrorHandler';
import { BORequestRetryer, RetryQuestion } from './BORequestRetryer';
import { ProfileChangeErrorPopup } from './ProfileChangeErrorPopup';

function Devices() {
  const params = useRouteParams<AppRoutes.SettingsRegisteredDevices>();
  return <button type="button" data-testid="button_register" onClick={params?.register} />;
}

const press = (testID: string) => fireEvent.click(screen.getByTestId(testID));
const buttons = () => screen.queryAllByTestId(/^button_/).map(({ dataset }) => dataset.testid);

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await Promise.all([loadAllTexts(), LazyMessagePopup.preload(), RetryQuestion.preload(), LazyErrorPopup.preload()]);
});

it.each([
  { press: 'button_ok', verdict: 'resolve' },
  { press: 'button_cancel', verdict: 'reject' },
  { press: undefined, verdict: 'reject' },
])('gives all requests that wait the same answer after $press', ({ press: button, verdict }) => {
  const bo = serviceWith({});
  bindServices({ bo });
  const { unmount } = renderWithModals(<BORequestRetryer />);
  const answers: string[] = [];
  const ask = (name: string, errorType: MWErrorType) => {
    const answer = (given: string) => () => void answers.push(`${name}: ${given}`);
    const request: BOUserActionRequiredPayload = {
      errorType,
      resolve: answer('resolve'),
      reject: answer('reject'),
    };
    act(() => bo.notify(BackOfficeEvent.UserActionRequired, request));
  };
  ask('first', MWErrorType.SSOTokenEndpointNotResponding);
  ask('second', MWErrorType.SSOUserInfoNoCustomerId);
  expect(answers).toEqual([]);
  if (button) press(button);
  else unmount();
  expect(answers).toEqual([`first: ${verdict}`, `second: ${verdict}`]);

  answers.length = 0;
  ask('later', MWErrorType.SSOTokenEndpointNotResponding);
  expect(answers, 'who has declined is left in peace').toEqual(button === 'button_cancel' ? ['later: reject'] : []);
});

it('sends what has failed at the sign-in service again by itself where nobody answers', () => {
  vi.useFakeTimers();
  const bo = serviceWith({});
  bindServices({ bo });
  renderWithModals(<BORequestRetryer />);
  const createRequest = (needsViewer: boolean) => ({
    errorType: MWErrorType.SSOTokenEndpointNotResponding,
    needsViewer,
    resolve: vi.fn(),
    reject: vi.fn(),
  });
  const [request, order] = [createRequest(false), createRequest(true)];
  for (let night = 1; night <= 2; night++) {
    act(() => bo.notify(BackOfficeEvent.UserActionRequired, request));
    act(() => bo.notify(BackOfficeEvent.UserActionRequired, order));
    expect(buttons()).toEqual(['button_cancel', 'button_ok']);
    act(() => vi.advanceTimersByTime(MINUTE_MS));
    expect(request.resolve).toHaveBeenCalledTimes(night);
    expect(buttons()).toEqual([]);
  }
  expect(request.reject).not.toHaveBeenCalled();
  expect(order.resolve, 'an order needs its viewer').not.toHaveBeenCalled();
  expect(order.reject).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});

it('tells of a failed switch of profiles only in the running application', () => {
  const customer = serviceWith({});
  const fail = (isInitialized: boolean) => {
    bindServices({ customer, isInitialized });
    const { unmount } = renderWithModals(<ProfileChangeErrorPopup />);
    act(() => customer.notify(CustomerEvent.ProfileChangeFailed, new MWError(MWErrorType.HttpTimeout)));
    const texts = screen.queryAllByTestId('popup_message_1').map(({ textContent }) => textContent);
    unmount();
    return texts;
  };
  expect(fail(false)).toEqual([]);
  expect(fail(true)).toEqual(['We couldn’t switch the profile. Please try again.']);
});

it.each([
  { failure: undefined, says: /A new e-mail is on its way/, leaves: ['button_ok'] },
  { failure: MWErrorType.AccountAlreadyConfirmed, says: /already active/, leaves: ['button_ok'] },
  { failure: MWErrorType.HttpTimeout, says: /Check your connection/, leaves: ['button_ok', 'button_cancel'] },
  { failure: MWErrorType.ParsingError, says: /Please try again/, leaves: ['button_ok', 'button_cancel'] },
])('sends the activation mail again, which may fail with $failure', async ({ failure, says, leaves }) => {
  const sendMail = vi.fn(async (_name: string) => {
    if (failure) throw new MWError(failure);
  });
  bindServices({ customer: { sendAccountActivationNotification: sendMail } });
  const { Login } = AccountAlreadyRegisteredPopupType;
  renderWithModals(<AccountAlreadyRegisteredPopup visible type={Login} emailOrUsername="dana" onClose={vi.fn()} />);
  const expectFocus = (testID: string) =>
    vi.waitFor(() => expect(screen.getByTestId(testID).dataset.focused).toBe('true'), 10_000);
  await expectFocus('button_ok');
  for (const screenX of [1, 2]) fireEvent.mouseMove(screen.getByTestId('button_cancel'), { screenX });
  await expectFocus('button_cancel');
  await act(async () => press('button_cancel'));
  expect(screen.getByTestId('popup_message_1').textContent).toMatch(says);
  expect(buttons()).toEqual(leaves);
  expect(sendMail.mock.calls).toEqual([['dana']]);
  await expectFocus('button_ok');
});

it.each([
  { type: MWErrorType.MainProfileNotFound, isReported: true },
  { type: MWErrorType.AccountNotActivated, isReported: false },
  { type: MWErrorType.DeviceUnregistered, isReported: false },
])('tells the reporters of a failure with error $type: $isReported', ({ type, isReported }) => {
  const notifyUIEvent = vi.spyOn(boProxy.reporter, 'notifyUIEvent');
  const ways = { isLoggedIn: true, isRetrying: false, onRetry: vi.fn(), onLogout: vi.fn() };
  renderWithModals(<AppErrorHandler error={new MWError(type)} {...ways} />);
  const shown = [UIEvent.ErrorShown, expect.objectContaining({ errorType: type })];
  expect(notifyUIEvent.mock.calls).toEqual(isReported ? [shown] : []);
});

it('registers a device for which there is room again before it starts anew, and offers to manage the others', async () => {
  const registerDevice = vi.fn(async () => {});
  Object.assign(mw, { customer: { registerDevice } });
  const onRetry = vi.fn(() => expect(registerDevice).toHaveBeenCalledOnce());
  const handler = (
    <AppErrorHandler
      error={new MWError(MWErrorType.TooManyDevices)}
      isLoggedIn
      isRetrying={false}
      onRetry={onRetry}
      onLogout={vi.fn()}
    />
  );
  const { unmount } = renderWithModals(handler);
  expect(buttons()).toEqual(['button_retry', 'button_logout']);
  press('button_retry');
  await vi.waitFor(() => expect(onRetry).toHaveReturnedTimes(1));
  registerDevice.mockClear();
  onRetry.mockClear();

  registerScreens({ [AppRoutes.SettingsRegisteredDevices]: zorvanLazy(async () => Devices) });
  unmount();
  renderWithModals(handler);
  press('button_devices');
  await vi.waitFor(() => press('button_register'), 10_000);
  await vi.waitFor(() => expect(onRetry).toHaveReturnedTimes(1));
  expect(buttons()).toHaveLength(3);
});
