// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { CustomSSOActionType } from '../../backoffice/core/sso/ssoEvents';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { ConsentDefinition } from '../../model/account/customer';
import { ConsentType } from '../../model/account/customer';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import { pressBack, renderWithModals, speakEnglish } from '../../testing/modalStage';
import { act, fireEvent, render, screen } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { FocusLayerManager } from '../../ui/kit/focus/FocusParent';
import { ConsentsScreen } from './ConsentsScreen';
import { CustomLoginStepScreen } from './CustomLoginStepScreen';

const { Mandatory, Optional } = ConsentType;
const { SingleChoice, MultiChoice } = CustomSSOActionType;
const press = (testID: string) => fireEvent.click(screen.getByTestId(testID));

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
});

beforeEach(() => bindServices({ configuration: {} }));

function consent(name: string, type: ConsentType, text = ''): ConsentDefinition {
  return { name, version: '1', type, title: name, consent: text, isDefaultChecked: false };
}

function askConsents(...consents: ConsentDefinition[]) {
  const answers: { readonly what: string; settle(error?: MWError): Promise<void> }[] = [];
  const setConsent = (name: string, _version: string, isAccepted: boolean) =>
    new Promise<void>((resolve, reject) => {
      const settle = (error?: MWError) => act(async () => (error ? reject(error) : resolve()));
      answers.push({ what: `${name}: ${isAccepted}`, settle });
    });
  const openLink = vi.fn(async (_link: string) => {});
  bindServices({ customer: { setConsent }, system: { openLink } });
  const onHandled = vi.fn();
  renderWithModals(<ConsentsScreen consents={consents} onHandled={onHandled} />);
  const settle = (error?: MWError) => answers[answers.length - 1]?.settle(error);
  return { answers, onHandled, settle, openLink };
}

const titleOnScreen = () => screen.getByTestId('popup_title').textContent;

it('stores each consent once, before it shows the next', async () => {
  const { answers, onHandled, settle } = askConsents(consent('terms', Mandatory), consent('offers', Optional));
  press('button_ok');
  press('button_ok');
  expect(titleOnScreen()).toBe('terms');
  await settle();
  expect(titleOnScreen()).toBe('offers');
  press('button_cancel');
  await settle();
  press('button_ok');

  expect(answers.map(({ what }) => what)).toEqual(['terms: true', 'offers: false']);
  expect(onHandled).toHaveBeenCalledOnce();
});

it('keeps a consent whose answer was not stored, and one that is mandatory also after Back', async () => {
  const { onHandled, settle } = askConsents(consent('terms', Mandatory));
  pressBack();
  expect(screen.queryByTestId('button_cancel')).toBeNull();
  press('button_ok');
  await settle(new MWError(MWErrorType.NetworkNoConnection));
  expect(screen.getByText('No connection')).toBeTruthy();
  press('button_cancel');
  press('button_ok');
  await settle(new MWError(MWErrorType.HttpTimeout));
  expect(screen.getByText(/^We can’t reach the service right now/)).toBeTruthy();
  press('button_cancel');
  press('button_ok');
  await settle();
  expect(onHandled).toHaveBeenCalledOnce();
});

it('opens the links of a consent outside the application', async () => {
  const { openLink } = askConsents(consent('terms', Mandatory, '<a href="https://operator.example/">all of it</a>'));
  fireEvent.click(await screen.findByRole('link', {}, { timeout: 10_000 }));
  expect(openLink.mock.calls).toEqual([['https://operator.example/']]);
});

it.each([
  { type: SingleChoice, presses: ['b', 'a'], answer: ['a'] },
  { type: MultiChoice, presses: ['b', 'c', 'a', 'c'], answer: ['b', 'a'] },
])('answers a question of type $type with $answer', ({ type, presses, answer }) => {
  const onNextStep = vi.fn();
  const choices = ['a', 'b', 'c'].map((alias) => ({ alias }));
  render(
    <CustomLoginStepScreen message="" type={type} choices={choices} onNextStep={onNextStep} onCancelStep={vi.fn()} />,
  );
  press('button_next');
  for (const alias of presses) press(`choice_${alias}`);
  press('button_next');
  expect(onNextStep.mock.calls).toEqual([[{ selectedChoices: answer }]]);
});

it('takes deleted text for no answer, and lets Back close the keyboard before it cancels', () => {
  const [onNextStep, onCancelStep] = [vi.fn(), vi.fn()];
  const type = CustomSSOActionType.InputValue;
  render(<CustomLoginStepScreen message="" {...{ type, choices: [], onNextStep, onCancelStep }} />, {
    wrapper: FocusLayerManager,
  });
  const field = screen.getByTestId('text_input');
  const enter = (value: string) => {
    fireEvent.change(field, { target: { value } });
    press('button_next');
  };
  enter('12');
  enter('');
  expect(onNextStep.mock.calls).toEqual([[{ selectedChoices: ['12'] }]]);

  act(() => field.focus());
  pressBack();
  expect(onCancelStep).not.toHaveBeenCalled();
  pressBack();
  expect(onCancelStep).toHaveBeenCalledOnce();
});
