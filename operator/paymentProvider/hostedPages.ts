import { randomUUID } from 'node:crypto';
import type { Language } from '../language';
import { isRecord } from '../server/request';

export interface EnteredCard {
  readonly number: string;
  /** Two digits of the month, two of the year. */
  readonly expiry: string;
}

/** A page of the provider's that a customer is sent to. Each way out of it is an address of the shop's. */
export interface HostedPage {
  readonly cancelUrl: string;
  /** Answers where to go on. */
  enter(card: EnteredCard): string;
}

export class HostedPages {
  private readonly pages = new Map<unknown, HostedPage>();

  constructor(private readonly path: string) {}

  /** Answers its address. */
  open(origin: string, page: HostedPage, language: Language): string {
    const session = `cs_${randomUUID()}`;
    this.pages.set(session, page);
    return `${origin}${this.path}hosted.html?${new URLSearchParams({ session, language })}`;
  }

  /** It can be left once. */
  leave(session: unknown, card: unknown): { url: string } | undefined {
    const page = this.pages.get(session);
    this.pages.delete(session);
    return page && { url: isRecord(card) ? page.enter(enteredCardOf(card)) : page.cancelUrl };
  }
}

export function enteredCardOf(card: unknown): EnteredCard {
  const { number = '', expiry = '' } = isRecord(card) ? card : {};
  return { number: `${number}`, expiry: `${expiry}` };
}
