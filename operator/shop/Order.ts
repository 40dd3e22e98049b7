import type { Charge } from '../paymentProvider/Charge';
import { Timeline } from '../Timeline';
import type { Price, Product } from './products';

export const ORDER_STATES = [
  'PENDING_PAYMENT',
  'PROCESSING_PAYMENT',
  'PENDING_DELIVERY',
  'DELIVERED',
  'DELIVERY_FAILED',
  'CANCELED',
  'PAYMENT_FAILED',
] as const;
export type OrderState = (typeof ORDER_STATES)[number];

/** Those in which the customer may pay, also once more. */
const PAYABLE: readonly OrderState[] = ['PENDING_PAYMENT', 'PAYMENT_FAILED'];
/** Those that end without the customer. */
const UNDER_WAY: readonly OrderState[] = ['PROCESSING_PAYMENT', 'PENDING_DELIVERY'];

/** After the client has said that it is paid, or by itself, as the provider's own message takes longer. */
const NOTICED_MS = 300;
const NOTICED_UNASKED_MS = 5000;
const DELIVERED_MS = 500;
const DELIVERED_LATE_MS = 10_000;

export interface OrderFields<Sold extends Product = Product> {
  readonly product: Sold;
  readonly paymentMethodId: string;
  readonly amount: number;
  readonly currency: Price['currency'];
  readonly createdMs: number;
  /** That which it brings, or whose plan it changes. */
  readonly userSubscriptionId?: string;
}

/** What the control address tells of an order. */
export interface OrderSummary {
  readonly id: number;
  readonly username: string;
  readonly product: string;
  readonly state: OrderState;
  readonly paymentCount: number;
}

export interface Payment {
  readonly startedMs: number;
  readonly charge: Charge;
}

export class Order<Sold extends Product = Product> {
  /** The newest last. */
  readonly payments: Payment[] = [];
  private readonly timeline: Timeline<OrderState>;
  private heardMs = 0;

  constructor(
    readonly id: number,
    readonly fields: OrderFields<Sold>,
    state: OrderState = 'PENDING_PAYMENT',
  ) {
    this.timeline = new Timeline(state, fields.createdMs);
  }

  getState(nowMs: number): OrderState {
    return this.timeline.at(nowMs).state;
  }

  /** When it came into its present state. */
  getStateStartMs(nowMs: number): number {
    return this.timeline.at(nowMs).fromMs;
  }

  moveTo(state: OrderState, fromMs: number): void {
    this.timeline.moveTo(state, fromMs);
  }

  /** It costs nothing. */
  deliverUnpaid(nowMs: number): void {
    this.moveTo('DELIVERED', nowMs + DELIVERED_MS);
  }

  isPayable(nowMs: number): boolean {
    return PAYABLE.includes(this.getState(nowMs)) && !this.isBeingSettled(nowMs);
  }

  cancel(nowMs: number): void {
    this.moveTo('CANCELED', nowMs);
    for (const { charge } of this.payments) charge.cancel();
  }

  /** The customer has paid, and waits. */
  isBeingSettled(nowMs: number): boolean {
    return UNDER_WAY.includes(this.getState(nowMs)) || this.timeline.findNext(nowMs) !== undefined;
  }

  /** The provider has the money, and its message is still on its way. */
  isUnheard(nowMs: number): boolean {
    return nowMs < this.heardMs;
  }

  /** Called when the provider has taken the money, and again when the client tells of it. */
  settle(nowMs: number, isAsked: boolean): void {
    const settlement = this.payments.at(-1)?.charge.settlement;
    if (!settlement || (isAsked && UNDER_WAY.includes(this.getState(nowMs)))) return;
    const noticedMs = nowMs + (isAsked ? NOTICED_MS : NOTICED_UNASKED_MS);
    this.heardMs = isAsked ? nowMs : noticedMs;
    this.moveTo('PROCESSING_PAYMENT', noticedMs);
    if (settlement === 'whenTold') return;
    const endMs = noticedMs + (settlement === 'late' ? DELIVERED_LATE_MS : DELIVERED_MS);
    this.moveTo(settlement === 'fails' ? 'PAYMENT_FAILED' : 'DELIVERED', endMs);
  }
}
