import { randomUUID } from 'node:crypto';
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { StepGrantType } from '../../src/backoffice/core/sso/openid/openIdTypes';
import type { Account } from '../accounts';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';

const STEP_LIFETIME_S = 600;

const choicesOf = (...labels: string[]) => labels.map((label) => ({ alias: label.toLowerCase(), label }));

/** One of each kind, in the order in which they are asked. */
const STEPS = [
  {
    question: {
      grant_type: StepGrantType.SingleChoice,
      step_id: 'home',
      message_id: 'Which home is this?',
      choices: choicesOf('City flat', 'Country house'),
    },
    field: 'selected_choice',
    accepted: ['city flat', 'country house'],
  },
  {
    question: {
      grant_type: StepGrantType.MultiChoice,
      step_id: 'interests',
      message_id: 'What do you like to watch?',
      choices: choicesOf('Films', 'Live sport', 'News'),
    },
    field: 'selected_choices',
    accepted: ['films', 'live sport', 'news'],
  },
  {
    question: { grant_type: StepGrantType.InputValue, step_id: 'code', message_id: 'Enter the code 1234' },
    field: 'value',
    accepted: ['1234'],
  },
];

export function isStepAnswer(form: URLSearchParams): boolean {
  return STEPS.some(({ question }) => question.grant_type === form.get('grant_type'));
}

/** The questions between a right password and the tokens. The token that comes with one is good for its answer only. */
export class AuthorizationSteps {
  private readonly asked = new Map<string, { readonly account: Account; readonly index: number }>();

  /** The token answer that asks the first question; nothing for an account that is asked none. */
  begin(account: Account): JsonRecord | undefined {
    return account.hasAuthorizationSteps ? this.ask(account, 0) : undefined;
  }

  /** Without `next` all is answered. A wrong answer ends the sign-in. */
  answer(token: string, form: URLSearchParams): { readonly account: Account; readonly next?: JsonRecord } {
    const asked = this.asked.get(token);
    this.asked.delete(token);
    const step = asked && STEPS[asked.index];
    if (!step || step.question.step_id !== form.get('step_id') || step.question.grant_type !== form.get('grant_type')) {
      throw new Refusal(HttpStatus.Unauthorized, 'This question was not asked', 'invalid_token');
    }
    const answers = form.getAll(step.field);
    if (answers.length === 0 || answers.some((answer) => !step.accepted.includes(answer))) {
      throw new Refusal(HttpStatus.Unauthorized, 'The answer is wrong', 'access_denied');
    }
    return { account: asked.account, next: this.ask(asked.account, asked.index + 1) };
  }

  private ask(account: Account, index: number): JsonRecord | undefined {
    const step = STEPS[index];
    if (!step) return undefined;
    const token = randomUUID();
    this.asked.set(token, { account, index });
    return { access_token: token, token_type: 'Bearer', expires_in: STEP_LIFETIME_S, next_step: step.question };
  }
}
