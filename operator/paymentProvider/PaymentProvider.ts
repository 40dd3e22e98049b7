import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Clock } from '../clock';
import type { Reply } from '../reply';
import { jsonReply, orNotFound } from '../server/jsonReply';
import type { OperatorRequest } from '../server/request';
import { jsonBodyOf } from '../server/request';
import { answerAdyen } from './adyenCalls';
import { Charge } from './Charge';
import type { EnteredMeans } from './hostedPages';
import { enteredCardOf, HostedPages } from './hostedPages';
import { Portals } from './portals';
import { answerStripe } from './stripeCalls';

export const PAYMENT_PATH = '/pay/';

/** A fixed name: the library takes messages only from the origin before it. */
export const ADYEN_PATH = '/checkoutshopper/';

/** Pages and scripts for the customer's browser, each a file in `pages/`. */
const PAGE = /^\w+\.(html|js)$/;

/** Takes the money for the shop. It never sees an order, and the shop never sees a card. */
export class PaymentProvider {
  readonly publicKey = 'pk_corandel';
  readonly pages = new HostedPages(PAYMENT_PATH);
  readonly portals: Portals;
  private readonly charges = new Map<unknown, Charge>();
  private readonly tokens = new Map<unknown, EnteredMeans>();

  constructor(private readonly clock: Clock) {
    this.portals = new Portals(PAYMENT_PATH, clock);
  }

  /** `onTaken` is the message by which a provider tells the shop. */
  open(amount: number, currency: string, onTaken: (takenMs: number) => void): Charge {
    const id = `pi_${this.charges.size + 1}`;
    const charge = new Charge(id, `${id}_secret_${randomUUID()}`, amount, currency, () => onTaken(this.clock.nowMs()));
    this.charges.set(charge.secret, charge);
    return charge;
  }

  /** Of all customers who have been shown one: their phones have read it. */
  payCodes(): void {
    for (const charge of this.charges.values()) if (charge.isPaidByCode) charge.take('soon');
  }

  /** What a shop's own form stands for a card with. */
  findToken(token: unknown): EnteredMeans | undefined {
    return this.tokens.get(token);
  }

  async answer(path: string, request: OperatorRequest): Promise<Reply> {
    if (PAGE.test(path)) return pageReply(path);
    const { clientSecret, ...call } = jsonBodyOf(request);
    if (path === 'hosted/leave') return jsonReply(orNotFound(this.pages.leave(call.session, call.card), 'page'));
    if (path === 'portal/cards') return jsonReply(orNotFound(this.portals.answer(call), 'portal'));
    if (path === 'yuno/next') return jsonReply(nextStepOfYuno(this.charges.get(clientSecret)));
    if (path === 'yuno/token')
      return jsonReply(this.tokenise({ type: `${call.type ?? 'CARD'}`, ...enteredCardOf(call.card) }));
    const charge = orNotFound(this.charges.get(clientSecret), 'charge');
    return jsonReply(orNotFound(await answerStripe(path, charge, call), 'call'));
  }

  private tokenise(means: EnteredMeans): object {
    const token = randomUUID();
    this.tokens.set(token, means);
    const { type, number } = means;
    return { token, type, card_data: number ? { lfd: number.slice(-4), brand: 'VISA' } : undefined };
  }

  async answerAdyen(path: string, request: OperatorRequest): Promise<Reply> {
    // Behind the client's key and the version of the fields.
    if (path.endsWith('/securedFields.html')) return pageReply('securedFields.html');
    return orNotFound(
      answerAdyen(path, request, (secret) => this.charges.get(secret)),
      'call',
    );
  }
}

/** Once the shop has its answer: a card that its bank wants to ask about leaves for the bank's page. */
function nextStepOfYuno(charge: Charge | undefined): object {
  if (!charge?.isOpen) return { status: 'SUCCEEDED' };
  if (charge.isPaidByCode) return { code: `bank.html?${new URLSearchParams({ clientSecret: charge.secret })}` };
  if (!charge.isConfirmedByBank) return { status: 'PROCESSING' };
  const { secret: clientSecret, returnUrl = '' } = charge;
  return { page: `bank.html?${new URLSearchParams({ clientSecret, returnUrl })}` };
}

/** A vendor's scripts run on old televisions too. */
async function lowerScript(name: string, script: string): Promise<string> {
  const { transformWithOxc } = await import('vite');
  return (await transformWithOxc(script, name, { target: 'chrome68' })).code;
}

async function pageReply(name: string): Promise<Reply> {
  const file = await readFile(new URL(`pages/${name}`, import.meta.url)).catch(() => undefined);
  const body = file && name.endsWith('.js') ? await lowerScript(name, `${file}`) : file;
  const type = name.endsWith('.js') ? 'text/javascript' : 'text/html';
  const headers = { [RequestHeadersKeys.ContentType]: `${type}; charset=utf-8` };
  return { status: HttpStatus.Ok, headers, body: orNotFound(body, 'page') };
}
