import { UserSubscriptionStatus } from '../../src/model/commerce/subscriptionTypes';
import type { Charge } from '../paymentProvider/Charge';
import { Timeline } from '../Timeline';
import type { Order } from './Order';
import type { PlanProduct } from './plans';
import { periodMsOf } from './plans';
import type { StoredMethod } from './storedMethods';

const { Active, Cancelled, GracePeriod, Suspended } = UserSubscriptionStatus;

/** In the back office's words. Without a stored method, each bill is paid by hand. */
export type PaidBy = 'card' | 'checkout' | 'embedded_checkout' | 'boleto_bancario' | 'oxxo' | 'choice' | 'maestro';

export interface RedeemedVoucher {
  readonly code: string;
  readonly discountedPrice: number;
  readonly discountedUntil?: string;
}

/** A customer's subscription to one plan. While it is paid for, it renews itself by the clock. */
export class HeldSubscription {
  voucher?: RedeemedVoucher;
  /** For a renewal that has failed. */
  dueCharge?: Charge;
  /** A plan that takes over with the next period, and when that is. */
  private nextPlan?: { readonly product: PlanProduct; readonly fromMs: number };
  /** Nothing: it goes by its order and its periods. */
  private readonly exceptions: Timeline<{ status: UserSubscriptionStatus; untilMs?: number } | undefined>;
  private paidFromMs: number;
  private revokedEndMs?: number;

  constructor(
    readonly id: string,
    readonly order: Order,
    private plan: PlanProduct,
    public paidBy: PaidBy = 'checkout',
    public method?: StoredMethod,
  ) {
    this.exceptions = new Timeline(undefined, order.fields.createdMs);
    this.paidFromMs = order.fields.createdMs;
  }

  /** It ends with its present period. */
  get isRevoked(): boolean {
    return this.revokedEndMs !== undefined;
  }

  getPlan(nowMs: number): PlanProduct {
    if (this.nextPlan && this.nextPlan.fromMs <= nowMs) this.plan = this.nextPlan.product;
    return this.plan;
  }

  getStatus(nowMs: number): UserSubscriptionStatus {
    const exception = this.exceptions.at(nowMs).state;
    if (exception) return exception.status;
    if (this.order.getState(nowMs) !== 'DELIVERED') return Suspended;
    return nowMs < this.getLastEndMs() ? Active : Cancelled;
  }

  isRunning(nowMs: number): boolean {
    return [Active, GracePeriod].includes(this.getStatus(nowMs));
  }

  /** The period that is paid for, or that is still to be paid. */
  getPeriod(nowMs: number): { readonly startMs: number; readonly endMs: number } {
    const lengthMs = periodMsOf(this.getPlan(nowMs));
    const startMs = this.paidFromMs + Math.floor((nowMs - this.paidFromMs) / lengthMs) * lengthMs;
    return { startMs, endMs: startMs + lengthMs };
  }

  getStatusEndMs(nowMs: number): number {
    return this.exceptions.at(nowMs).state?.untilMs ?? Math.min(this.getPeriod(nowMs).endMs, this.getLastEndMs());
  }

  /** Until then, and suspended from then on. */
  setStatus(status: UserSubscriptionStatus, nowMs: number, untilMs?: number): void {
    this.exceptions.moveTo({ status, untilMs }, nowMs);
    if (untilMs) this.exceptions.moveTo({ status: Suspended }, untilMs);
  }

  /** A new period begins with the payment. */
  pay(nowMs: number): void {
    this.paidFromMs = nowMs;
    this.exceptions.moveTo(undefined, nowMs);
  }

  revoke(nowMs: number, isImmediate: boolean): void {
    this.revokedEndMs = isImmediate ? nowMs : this.getPeriod(nowMs).endMs;
    if (isImmediate) this.setStatus(Cancelled, nowMs);
  }

  restore(): void {
    this.revokedEndMs = undefined;
  }

  changePlan(product: PlanProduct, nowMs: number, isImmediate: boolean): void {
    this.nextPlan = { product, fromMs: isImmediate ? nowMs : this.getPeriod(nowMs).endMs };
  }

  private getLastEndMs(): number {
    const { plan, revokedEndMs = Number.POSITIVE_INFINITY } = this;
    return plan.plan.isNonRecurring ? this.paidFromMs + periodMsOf(plan) : revokedEndMs;
  }
}
