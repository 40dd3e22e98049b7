// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { act, renderHook } from '../../../testing/render';
import { SettingsValidationError } from '../settingsErrors';
import { useWizard } from './useWizard';
import type { WizardConfirmation } from './WizardStep';

const onDone = vi.fn();
const onCancel = vi.fn();
/**
 * Both are set anew by each call of `onConfirm`, so a test settles the confirmation that was asked
 * for last.
 */
let answer: (result: WizardConfirmation) => void;
let fail: (error: unknown) => void;
const onConfirm = vi.fn(
  () =>
    new Promise<WizardConfirmation>((resolve, reject) => {
      answer = resolve;
      fail = reject;
    }),
);
/**
 * Back is refused at 'summary' alone, which gives a first step, a plain one and one that can't be
 * returned from.
 */
const steps = ['name', 'year', 'summary'].map((title) => ({
  title,
  renderContent: () => null,
  onConfirm,
  showBackButton: title !== 'summary',
}));

beforeEach(() => void vi.clearAllMocks());

function start() {
  const { result } = renderHook(() => useWizard({ steps, onDone, onCancel }));
  return {
    shown: () => [result.current.currentStep?.title, result.current.error?.message],
    next: () => act(() => result.current.onForwardPress()),
    back: () => act(() => result.current.onBackPress()),
    // The async `act` lets the hook's chain of promises run out, so the state it sets is there for
    // the next expectation.
    settle: (result: WizardConfirmation) => act(async () => answer(result)),
    reject: (error: unknown) => act(async () => fail(error)),
  };
}

it('goes on from the step that was confirmed, also after a press of Back, and asks nothing twice', async () => {
  const { shown, next, back, settle } = start();
  next();
  await settle({ ok: true });
  next();
  // Shows 'name' again while 'year' is still being confirmed. The press of forward after it is
  // dropped, which leaves two calls: one for 'name' and one for 'year'.
  back();
  next();
  expect(onConfirm).toHaveBeenCalledTimes(2);
  // This answers for 'year' at index 1, so the wizard lands on index 2 although 'name' was
  // showing.
  await settle({ ok: true });
  expect(shown()).toEqual(['summary', undefined]);
  next();
  await settle({ ok: true });
  expect(onDone).toHaveBeenCalledTimes(1);
  expect(shown()).toEqual(['summary', undefined]);
});

it('leaves at the first step, and at one that follows what is done', async () => {
  const { shown, next, back, settle } = start();
  next();
  await settle({ ok: true });
  back();
  expect([shown()[0], onCancel.mock.calls.length]).toEqual(['name', 0]);
  back();
  expect([shown()[0], onCancel.mock.calls.length]).toEqual(['name', 1]);
  // `onCancel` is a mock and the index stayed at 0, so two confirmations are needed to reach
  // 'summary'.
  for (const _ of ['name', 'year']) {
    next();
    await settle({ ok: true });
  }
  back();
  expect([shown()[0], onCancel.mock.calls.length]).toEqual(['summary', 2]);
});

it('shows why a step was not confirmed, and asks again', async () => {
  const { shown, next, settle, reject } = start();
  next();
  await settle({ ok: false, error: new SettingsValidationError(MWErrorType.ProfileNameEmpty, 'Enter a name') });
  expect(shown()).toEqual(['name', 'Enter a name']);
  next();
  // A rejection counts as not confirmed, and the message of an unknown error must not reach the
  // popup.
  await reject(new Error('secret detail'));
  expect(shown()).toEqual(['name', 'common.unexpectedError']);
  next();
  await settle({ ok: false, error: new Error(), moveForward: true });
  expect(shown()).toEqual(['year', 'common.unexpectedError']);
});
