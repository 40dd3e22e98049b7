import { randomUUID } from 'node:crypto';
import type { Clock } from '../clock';
import type { Language } from '../language';
import type { JsonRecord } from '../server/request';
import { isRecord } from '../server/request';
import type { EnteredCard } from './hostedPages';
import { enteredCardOf } from './hostedPages';

export interface PortalCard {
  readonly id: number;
  readonly digits: string;
  readonly isUsed: boolean;
}

/** A page of the provider's on which a customer sees the cards that it keeps, and says which one pays. */
export interface Portal {
  readonly returnUrl: string;
  listCards(): readonly PortalCard[];
  /** Answers why a card can't pay. */
  payWith(card: number | EnteredCard, nowMs: number): string | undefined;
}

export class Portals {
  private readonly portals = new Map<unknown, Portal>();

  constructor(
    private readonly path: string,
    private readonly clock: Clock,
  ) {}

  /** Answers its address, which is good for as long as the operator runs. */
  open(origin: string, portal: Portal, language: Language): string {
    const session = `bps_${randomUUID()}`;
    this.portals.set(session, portal);
    const { returnUrl } = portal;
    return `${origin}${this.path}portal.html?${new URLSearchParams({ session, language, returnUrl })}`;
  }

  /** With a card, that one pays from now on. */
  answer({ session, card }: JsonRecord): object | undefined {
    const portal = this.portals.get(session);
    const chosen = typeof card === 'number' ? card : isRecord(card) ? enteredCardOf(card) : undefined;
    const message = chosen && portal?.payWith(chosen, this.clock.nowMs());
    return portal && { message, cards: portal.listCards() };
  }
}
