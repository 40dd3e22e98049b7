import type { Charge } from '../paymentProvider/Charge';
import { Timeline } from '../Timeline';
import type { Order } from './Order';
import { periodMsOf } from './plans';
import type { PlanProduct } from './products';
import { HeldStatus } from './statuses';
import type { StoredMethod } from './storedMethods';

const { Active, Cancelled, GracePeriod, Suspended } = HeldStatus;

/** What costs nothing begins so long after its order or its voucher. */
export const UNPAID_START_MS = 1500;

/** In the back office's words. Without a stored method, each bill is paid by hand. */
export type PaidBy =
  'card' | 'checkout' | 'embedded_checkout' | 'boleto_bancario' | 'oxxo' | 'choice' | 'maestro' | 'paypal';

export interface RedeemedVoucher {
  readonly code: string;
  readonly discountedPrice: number;
  /** For the bills of that time. */
  readonly fromMs: number;
  readonly untilMs: number;
}

export interface Period {
  readonly startMs: number;
  readonly endMs: number;
}

/** What a change to a dearer plan costs at once. */
export interface UpgradeBill {
  readonly id: string;
  readonly amount: number;
  readonly fromMs: number;
  readonly listedMs: number;
  isPaid: boolean;
}

interface Terms {
  readonly order: Order<PlanProduct>;
  /** From where its periods are counted. */
  readonly countedFromMs: number;
}

/** A customer's subscription to one plan. While it is paid for, it renews itself by the clock. */
export class HeldSubscription {
  /** Nothing before the provider has heard of it. */
  paidBy?: PaidBy;
  method?: StoredMethod;
  /** For what the customer must still confirm, or pay with another card. */
  dueCharge?: Charge;
  upgradeBill?: UpgradeBill;
  /** The bill for which the customer has asked for a slip. */
  slipBillId?: string;
  /** Of a purchase in an application store. */
  storeToken?: string;
  private readonly vouchers: RedeemedVoucher[] = [];
  private readonly terms: Timeline<Terms>;
  /** Nothing: it goes by its order and its periods. */
  private readonly exceptions: Timeline<{ status: HeldStatus; untilMs?: number } | undefined>;
  readonly createdMs: number;
  private revokedEndMs?: number;
  private successor?: Order;

  constructor(
    readonly id: string,
    order: Order<PlanProduct>,
  ) {
    this.createdMs = order.fields.createdMs;
    this.terms = new Timeline({ order, countedFromMs: this.createdMs }, this.createdMs);
    this.exceptions = new Timeline(undefined, this.createdMs);
  }

  /** It ends with its present period. */
  get isRevoked(): boolean {
    return this.revokedEndMs !== undefined;
  }

  /** That of the plan which holds then. */
  getOrder(nowMs: number): Order<PlanProduct> {
    return this.terms.at(nowMs).state.order;
  }

  getPlan(nowMs: number): PlanProduct {
    return this.getOrder(nowMs).fields.product;
  }

  /** Of a plan that takes over later. */
  findNextOrder(nowMs: number): Order<PlanProduct> | undefined {
    return this.terms.findNext(nowMs)?.state.order;
  }

  getStatus(nowMs: number): HeldStatus {
    const exception = this.exceptions.at(nowMs).state;
    if (exception) return exception.status;
    if (this.successor?.getState(nowMs) === 'DELIVERED') return Cancelled;
    const order = this.getOrder(nowMs);
    const beginsMs = order.getStateStartMs(nowMs) + (order.fields.amount === 0 ? UNPAID_START_MS : 0);
    if (order.getState(nowMs) !== 'DELIVERED' || nowMs < beginsMs) return Suspended;
    return nowMs < this.getLastEndMs(nowMs) ? Active : Cancelled;
  }

  isRunning(nowMs: number): boolean {
    const status = this.getStatus(nowMs);
    return status === Active || status === GracePeriod;
  }

  /** The period that is paid for, or that is still to be paid. After the end, the last one. */
  getPeriod(nowMs: number): Period {
    const atMs = Math.min(nowMs, this.getLastEndMs(nowMs) - 1);
    const { order, countedFromMs } = this.terms.at(atMs).state;
    const lengthMs = periodMsOf(order.fields.product);
    const startMs = countedFromMs + Math.floor((atMs - countedFromMs) / lengthMs) * lengthMs;
    return { startMs, endMs: startMs + lengthMs };
  }

  /** The newest first. */
  getPastPeriods(nowMs: number): Period[] {
    const periods: Period[] = [];
    let { startMs } = this.getPeriod(nowMs);
    while (startMs > this.createdMs) {
      const endMs = startMs;
      startMs = this.getPeriod(endMs - 1).startMs;
      periods.push({ startMs, endMs });
    }
    return periods;
  }

  getStatusEndMs(nowMs: number): number {
    return this.exceptions.at(nowMs).state?.untilMs ?? Math.min(this.getPeriod(nowMs).endMs, this.getLastEndMs(nowMs));
  }

  /** Until then, and suspended from then on. */
  setStatus(status: HeldStatus, nowMs: number, untilMs?: number): void {
    this.exceptions.moveTo({ status, untilMs }, nowMs);
    if (untilMs) this.exceptions.moveTo({ status: Suspended }, untilMs);
  }

  /** A new period begins with the payment. */
  pay(nowMs: number): void {
    const order = this.getOrder(nowMs);
    if (order.getState(nowMs) !== 'DELIVERED') order.moveTo('DELIVERED', nowMs);
    this.terms.moveTo({ order, countedFromMs: nowMs }, nowMs);
    this.exceptions.moveTo(undefined, nowMs);
  }

  payBill(id: string, nowMs: number): void {
    const order = this.getOrder(nowMs);
    if (this.upgradeBill?.id === id) this.upgradeBill.isPaid = true;
    else if (order.getState(nowMs) !== 'DELIVERED') order.settle(nowMs, true);
    else if (this.getStatus(nowMs) === Active) this.payAhead(nowMs);
    else this.pay(nowMs);
  }

  revoke(nowMs: number, isImmediate: boolean): void {
    this.revokedEndMs = isImmediate ? nowMs : this.getPeriod(nowMs).endMs;
    if (isImmediate) this.setStatus(Cancelled, nowMs);
  }

  /** It ends once that order is delivered. */
  makeWayFor(order: Order): void {
    this.successor = order;
  }

  restore(): void {
    this.revokedEndMs = undefined;
  }

  /** At once, or with the next period. */
  changePlan(order: Order<PlanProduct>, nowMs: number, isImmediate: boolean): void {
    const { startMs, endMs } = this.getPeriod(nowMs);
    const fromMs = isImmediate ? nowMs : endMs;
    const keepsPeriods = isImmediate && periodMsOf(order.fields.product) === endMs - startMs;
    this.terms.moveTo({ order, countedFromMs: keepsPeriods ? startMs : fromMs }, fromMs);
    order.moveTo('DELIVERED', fromMs);
  }

  addVoucher(voucher: RedeemedVoucher): void {
    this.vouchers.push(voucher);
  }

  /** That which makes the bill of that time cheaper. */
  findVoucher(billMs: number): RedeemedVoucher | undefined {
    return this.vouchers.findLast(({ fromMs, untilMs }) => fromMs <= billMs && billMs < untilMs);
  }

  /** Also one that only the next bill will show. */
  findPresentVoucher(nowMs: number): RedeemedVoucher | undefined {
    return this.vouchers.findLast(({ untilMs }) => nowMs < untilMs);
  }

  /** One that is paid by hand ends unless the next bill is paid, too. */
  private payAhead(nowMs: number): void {
    const { startMs, endMs } = this.getPeriod(nowMs);
    this.setStatus(Active, nowMs, endMs + endMs - startMs);
  }

  private getLastEndMs(nowMs: number): number {
    const { order, countedFromMs } = this.terms.at(nowMs).state;
    const { product } = order.fields;
    return product.plan.isNonRecurring
      ? countedFromMs + periodMsOf(product)
      : (this.revokedEndMs ?? Number.POSITIVE_INFINITY);
  }
}
