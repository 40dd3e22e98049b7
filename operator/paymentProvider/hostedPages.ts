import { randomUUID } from 'node:crypto';
import type { Language } from '../language';
import { isRecord } from '../server/request';

export interface EnteredCard {
  readonly number: string;
  /** Two digits of the month, two of the year. */
  readonly expiry: string;
}

/** What a customer has chosen in the provider's own form, under the provider's name: "CARD", "PIX" or "BOLETO". */
export interface EnteredMeans extends EnteredCard {
  readonly type: string;
}

/** A page of the provider's that a customer is sent to. Each way out of it is an address of the shop's. */
export interface HostedPage {
  /** Absent where nothing is paid. */
  readonly amount?: number;
  readonly currency?: string;
  readonly cancelUrl: string;
  /** Answers where to go on, or why the customer must try another card. */
  enter(card: EnteredCard): { readonly url: string } | { readonly message: string };
}

export class HostedPages {
  private readonly pages = new Map<unknown, HostedPage>();

  constructor(private readonly path: string) {}

  /** Answers its address. */
  open(origin: string, page: HostedPage, language: Language): string {
    const session = `cs_${randomUUID()}`;
    this.pages.set(session, page);
    const { amount, currency } = page;
    const price = amount && new Intl.NumberFormat(language, { style: 'currency', currency }).format(amount);
    const query = new URLSearchParams({ session, language, ...(price && { price }) });
    return `${origin}${this.path}hosted.html?${query}`;
  }

  /** It can be left once. */
  leave(session: unknown, card: unknown): object | undefined {
    const page = this.pages.get(session);
    const answer = page && (isRecord(card) ? page.enter(enteredCardOf(card)) : { url: page.cancelUrl });
    if (answer && 'url' in answer) this.pages.delete(session);
    return answer;
  }
}

export function enteredCardOf(card: unknown): EnteredCard {
  const { number = '', expiry = '' } = isRecord(card) ? card : {};
  return { number: `${number}`, expiry: `${expiry}` };
}
