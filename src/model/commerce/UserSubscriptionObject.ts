import type { OrderObject } from './OrderObject';
import type { ProductObject } from './ProductObject';
import { PaymentMethodId } from './paymentTypes';
import type { SubscriptionObject } from './SubscriptionObject';
import type { UserSubscriptionPaymentInfo } from './subscriptionPayments';
import { UserSubscriptionStatus } from './subscriptionTypes';
import type { UserSubscriptionVoucher } from './vouchers/voucherTypes';

type Answers = 'productId' | 'billingPeriod' | `get${string}` | `is${string}` | `canBe${string}`;

export type UserSubscriptionFields = Omit<UserSubscriptionObject, Answers>;

/** The viewer's own subscription to one plan. Ask its methods: what its fields mean together is decided only here. */
export class UserSubscriptionObject {
  declare readonly id: string;
  declare readonly status: UserSubscriptionStatus;
  /** This and the next are ISO 8601 times. Absent before it has begun. */
  declare readonly startTime?: string;
  declare readonly statusEndTime?: string;
  declare readonly orderId: string;
  declare readonly order: OrderObject;
  /** The order of a change of plan that takes effect later. */
  declare readonly changeToOrderId?: string;
  declare readonly product: ProductObject;
  declare readonly subscription: SubscriptionObject;
  /** It was cancelled, and ends with its current period. */
  declare readonly revoked: boolean;
  /** It has or had a trial. */
  declare readonly trial: boolean;
  declare readonly trialNow: boolean;
  declare readonly nonRecurring: boolean;
  declare readonly voucher?: UserSubscriptionVoucher;
  /** Comes from a request of its own, and is joined afterwards. */
  declare paymentInfo?: UserSubscriptionPaymentInfo;

  constructor(fields: UserSubscriptionFields) {
    Object.assign(this, fields);
  }

  get productId(): string {
    return this.product.id;
  }

  get billingPeriod(): string | undefined {
    return this.product.billingPeriod;
  }

  isGift(): boolean {
    return this.order.paymentMethodId === PaymentMethodId.Voucher;
  }

  isFree(): boolean {
    if (this.order.price !== 0) return false;
    // A store that keeps its price to itself leaves an order of 0 without a currency.
    return this.order.isPurchasedInExternalStore() ? Boolean(this.order.currency) : !this.isGift();
  }

  /** It is paid through an application store. */
  isExternal(): boolean {
    return !this.isFree() && this.order.isPurchasedInExternalStore();
  }

  isReadOnly(): boolean {
    return this.isExternal() || (this.nonRecurring && !this.trialNow && !this.isSuspended());
  }

  isActive(): boolean {
    return isActiveStatus(this.status);
  }

  isPaused(): boolean {
    return this.status === UserSubscriptionStatus.Paused;
  }

  isSuspended(): boolean {
    return this.status === UserSubscriptionStatus.Suspended;
  }

  isCancelled(): boolean {
    return this.status === UserSubscriptionStatus.Cancelled;
  }

  canBeRenewed(): boolean {
    return !this.nonRecurring && !this.isFree() && this.isSuspended();
  }

  getPrice(): number {
    return this.voucher?.discountedPrice ?? this.order.price;
  }

  /** Once the voucher is used up. Nothing where the plan ends or changes before that. */
  getPriceAfterDiscount(): number | undefined {
    const isLast = this.revoked || this.nonRecurring || this.changeToOrderId !== undefined;
    return this.voucher?.discountedUntil && !isLast ? this.order.price : undefined;
  }
}

export function isActiveStatus(status: UserSubscriptionStatus): boolean {
  const { Active, ActivationSoon, Delayed, GracePeriod } = UserSubscriptionStatus;
  return [Active, ActivationSoon, Delayed, GracePeriod].includes(status);
}
