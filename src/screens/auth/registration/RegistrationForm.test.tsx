// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { ValidationError } from '../../../core/errors';
import { ValidationErrorCode } from '../../../core/errorTypes';
import { loadAllTexts } from '../../../i18n/translationLoader';
import type { AccountData, RegistrationField } from '../../../model/account/registration';
import { RegistrationStepAction } from '../../../model/account/registration';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { pressBack, renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { fireEvent, screen, waitFor } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import type { RegistrationFormConfiguration } from './formConfiguration';
import { RegistrationForm } from './RegistrationForm';
import { getDraft } from './registrationDraft';

const field = (code: string, type = 'string'): RegistrationField => {
  return { code, type, group: 'main', required: true, tmId: `registration.form.${code}` };
};
const subStep = (...fields: RegistrationField[]) => ({ id: '', fields });

const configuration = {
  emailAsUsername: true,
  autoActivationEnabled: true,
  stages: [
    {
      action: RegistrationStepAction.CreateAccount,
      subSteps: [subStep(field('email'), field('password', 'password'))],
    },
    {
      action: RegistrationStepAction.UpdateAccount,
      subSteps: [subStep(field('firstName')), subStep(field('surname')), subStep(field('city'))],
    },
  ],
} as const;

function open(customer: object, isLoggedIn = false, settings?: Partial<RegistrationFormConfiguration>) {
  const bo = { isLoggedIn, isLoggedIntoAnIncompleteAccount: () => isLoggedIn };
  bindServices({
    bo,
    configuration: { gtmEventNamePrefix: 'step-' },
    customer: { getConsents: async () => [], ...customer },
  });
  const callbacks = {
    onUnexpectedError: vi.fn(),
    onDeadEnd: vi.fn(),
    onAccountAlreadyExist: vi.fn(),
    onAccountAlreadyActive: vi.fn(),
    onLoginError: vi.fn(),
    onClose: vi.fn(),
    finishRegistration: vi.fn(async () => {}),
    onBackButtonPressed: vi.fn(),
  };
  const form = <RegistrationForm {...callbacks} configuration={{ ...configuration, ...settings }} known={{}} />;
  return { ...callbacks, unmount: renderWithModals(form).unmount };
}

function type(code: string, value: string): void {
  const input = screen.getByTestId(`input_${code}`).querySelector('input') ?? document.body;
  fireEvent.change(input, { target: { value } });
}

beforeEach(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

it('tells what is wrong beside the fields, but of an account that exists only that', async () => {
  const validate = vi.fn(async (_account: AccountData) => {});
  const register = vi.fn(async () => {});
  const callbacks = open({ validate, register });
  const next = await screen.findByTestId('button_submit');
  const errorOf = (code: string) => screen.queryByTestId(`input_error_${code}`)?.textContent;

  type('email', 'dana@example.com');
  fireEvent.click(next);
  await waitFor(() => expect(errorOf('password')).toBe('Choose a password'));
  expect(validate).not.toHaveBeenCalled();

  type('password', 'long-secret');
  type('confirmPassword', 'long-secret');
  const refused = { field: 'username', errorCode: ValidationErrorCode.Unknown };
  validate.mockRejectedValueOnce(new ValidationError([refused]));
  fireEvent.click(next);
  await waitFor(() => expect(errorOf('email')).toBe('This doesn’t look like an e-mail address'));
  expect(validate).toHaveBeenCalledWith({
    email: 'dana@example.com',
    username: 'dana@example.com',
    password: 'long-secret',
  });

  type('email', 'noa@example.com');
  const taken = { field: 'email', errorCode: ValidationErrorCode.ActiveAccountWithEmailExists };
  validate.mockRejectedValueOnce(new ValidationError([refused, taken]));
  fireEvent.click(next);
  await waitFor(() => expect(callbacks.onAccountAlreadyActive).toHaveBeenCalledTimes(1));
  // The browser has repeated a request whose answer was lost.
  register.mockRejectedValueOnce(new ValidationError([taken]));
  fireEvent.click(next);
  await waitFor(() => expect(callbacks.onAccountAlreadyActive).toHaveBeenCalledTimes(2));
  expect(errorOf('email')).toBeUndefined();
  expect(callbacks.onUnexpectedError).not.toHaveBeenCalled();
});

it('takes no PIN that a keypad could not enter, but none at all', async () => {
  const [creation, update] = configuration.stages;
  const validate = vi.fn(async () => {});
  const stages = [
    { ...creation, subSteps: [subStep({ ...field('pin'), required: false }), subStep(field('email'))] },
    update,
  ];
  open({ validate }, false, { stages });
  const next = await screen.findByTestId('button_next');
  type('pin', '123');
  fireEvent.click(next);
  await waitFor(() => expect(screen.getByTestId('input_error_pin').textContent).toMatch('four digits'));
  expect(validate).not.toHaveBeenCalled();
  type('pin', '');
  fireEvent.click(next);
  await screen.findByTestId('input_email');
});

it('tells beside its field of a user name that is taken, since it may be somebody else’s', async () => {
  const [creation, update] = configuration.stages;
  const stages = [{ ...creation, subSteps: [subStep(field('username'), field('password', 'password'))] }, update];
  const taken = { field: 'username', errorCode: ValidationErrorCode.ActiveAccountWithUsernameExists };
  const { onAccountAlreadyActive } = open({ validate: () => Promise.reject(new ValidationError([taken])) }, false, {
    emailAsUsername: false,
    stages,
  });
  const next = await screen.findByTestId('button_submit');
  for (const code of ['username', 'password', 'confirmPassword']) type(code, 'long-secret');
  fireEvent.click(next);
  await waitFor(() => expect(screen.getByTestId('input_error_username').textContent).toMatch('taken'));
  expect(onAccountAlreadyActive).not.toHaveBeenCalled();
});

it('keeps what was typed when the account could not be created, and creates it once', async () => {
  const register = vi.fn(async () => {}).mockRejectedValueOnce(new Error('away'));
  const callbacks = open({ validate: async () => {}, register });
  const next = await screen.findByTestId('button_submit');
  for (const code of ['email', 'password', 'confirmPassword']) type(code, 'long-secret');
  fireEvent.click(next);
  fireEvent.click(next);
  await waitFor(() => expect(callbacks.onUnexpectedError).toHaveBeenCalledOnce());
  expect(register).toHaveBeenCalledOnce();

  // The sign-in that follows fails, since these services have none.
  fireEvent.click(next);
  await waitFor(() => expect(callbacks.onLoginError).toHaveBeenCalledTimes(1));
  fireEvent.click(next);
  await waitFor(() => expect(callbacks.onLoginError).toHaveBeenCalledTimes(2));
  expect(register).toHaveBeenCalledTimes(2);
});

it('creates no account with a password that was changed while the other one was being checked', async () => {
  const register = vi.fn(async () => {});
  const validate = vi.fn(async () => type('password', 'long-secret!'));
  open({ validate, register });
  const next = await screen.findByTestId('button_submit');
  for (const code of ['email', 'password', 'confirmPassword']) type(code, 'long-secret');
  fireEvent.click(next);
  await waitFor(() => expect(validate).toHaveBeenCalled());
  await waitFor(() => {
    // A press while the first is still being heeded does nothing.
    fireEvent.click(next);
    expect(screen.queryByTestId('input_error_password')).toBeTruthy();
  });
  expect(register).not.toHaveBeenCalled();
});

it('lets nobody leave while the account is being created', async () => {
  const register = vi.fn(() => new Promise<void>(() => {}));
  const { onBackButtonPressed } = open({ validate: async () => {}, register });
  const next = await screen.findByTestId('button_submit');
  for (const code of ['email', 'password', 'confirmPassword']) type(code, 'long-secret');
  pressBack();
  expect(onBackButtonPressed).toHaveBeenCalledOnce();
  fireEvent.click(next);
  await waitFor(() => expect(register).toHaveBeenCalled());
  pressBack();
  expect(onBackButtonPressed).toHaveBeenCalledOnce();
});

const cancel = () => fireEvent.click(screen.getByTestId('button_cancel'));

it.each([
  { way: 'Back', leave: pressBack, kept: 'dana@example.com' },
  { way: 'Cancel', leave: cancel, kept: undefined },
])('leaves $kept for whoever comes after $way', async ({ leave, kept }) => {
  const { unmount } = open({});
  await screen.findByTestId('input_email');
  type('email', 'dana@example.com');
  leave();
  unmount();
  expect(getDraft()?.email).toBe(kept);
});

it('resumes at the part that is missing, or finishes at once', async () => {
  open({ getAccount: async () => ({ firstName: 'Dana', city: 'Haifa' }) }, true);
  expect(await screen.findByTestId('input_surname')).toBeTruthy();
  expect(screen.getByTestId('step_3_of_5')).toBeTruthy();

  const complete = { firstName: 'Dana', surname: 'Levi', city: 'Haifa' };
  const { finishRegistration } = open({ getAccount: async () => complete }, true);
  await waitFor(() => expect(finishRegistration).toHaveBeenCalledOnce());
});

it('leads to the package whoever has given all that is needed', async () => {
  const stages = [...configuration.stages, { action: RegistrationStepAction.SelectPackage, subSteps: [] } as const];
  const complete = { firstName: 'Dana', surname: 'Levi', city: 'Haifa' };
  const { finishRegistration } = open({ getAccount: async () => complete }, true, { stages });
  expect(await screen.findByTestId('step_5_of_5')).toBeTruthy();
  expect(finishRegistration).not.toHaveBeenCalled();
});

it('gives a guest an account of their own, in place of completing that of all guests', async () => {
  open({ isAnonymous: true, getAccount: async () => ({ firstName: 'Guest' }) }, true);
  expect(await screen.findByTestId('input_email')).toBeTruthy();
});
