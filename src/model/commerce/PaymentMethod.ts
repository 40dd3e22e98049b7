import { isAnyBrowser, isMobile, isMouseAvailable } from '../../platform/flags';
import { isNonRecurringPaymentMethodType } from './CustomerPaymentMethod';
import { PaymentMethodId, PaymentMethodRank, PaymentSystem } from './paymentTypes';
import type { UserSubscriptionPaymentInfo } from './subscriptionPayments';

type PaymentRule = (info: UserSubscriptionPaymentInfo) => boolean;

const never: PaymentRule = () => false;

/** A way of paying, and what can be done with it. Get one from `getPaymentMethod`. */
export abstract class PaymentMethod {
  /** Purchases and subscriptions live in an application store; the back office only links them. */
  readonly managedByExternalStore: boolean = false;
  /** The viewer may list and delete stored means of payment. */
  readonly customerPaymentMethodsRemovable: boolean = false;
  /** Methods that are not primary may be offered beside it. */
  readonly secondaryPaymentMethodsSupported: boolean = false;
  readonly vouchersSupported: boolean = false;
  readonly subscriptionPaymentMethodChangeSupported: boolean = false;
  readonly subscriptionPlanChangeSupported: boolean = false;
  /** Also where only the provider knows with what the subscription is paid. */
  readonly changesPlanWithoutCard: boolean = false;
  /** A voucher can be redeemed together with the change. */
  readonly discountsPlanChange: boolean = false;
  readonly subscriptionRefundSupported: boolean = false;
  /** One by one, beside subscriptions. */
  readonly sellsTitles: boolean = false;
  readonly startsSubscriptions: boolean = false;
  /** The provider's form takes the money for a single bill, such as that of an upgrade. */
  readonly paysBills: boolean = false;
  /** The viewer pays each bill of this subscription. */
  readonly isPaidByHand: PaymentRule = never;
  /** A subscription whose first payment was given up can still be paid. */
  readonly resumesFirstPayment: boolean = false;
  /** The bank may want the viewer's word for what is charged to a stored card. */
  readonly confirmsCharges: boolean = false;
  /** As long as they are unpaid. */
  readonly ordersCancellable: boolean = false;
  /** After a payment that has failed. */
  readonly ordersRepayable: boolean = false;
  /** The provider keeps cards for the next payment. */
  readonly storesCards: boolean = false;
  /** A subscription starts with one of these, and not in the provider's form. */
  readonly chargesStoredCards: boolean = false;
  /** A payment can run through the provider's hosted or embedded checkout. */
  readonly hasCheckout: boolean = false;
  /** New cards are entered on a page of its own, for which the viewer leaves the application. */
  readonly asksOnOwnPage: boolean = false;
  /** Its form has several fields, and a remote control has no key that leads from one to the next, or out of them. */
  readonly needsPointer: boolean = false;

  constructor(
    readonly id: PaymentMethodId,
    readonly type: PaymentMethodRank,
    readonly paymentSystem?: PaymentSystem,
  ) {}

  /** A translation key. */
  get displayName(): `payments.method.${PaymentMethodId}` {
    return `payments.method.${this.id}`;
  }

  get primary(): boolean {
    return this.type === PaymentMethodRank.Primary;
  }
}

/** The card gateways. What they don't have in common, each answers for itself. */
abstract class GatewayPaymentMethod extends PaymentMethod {
  override readonly vouchersSupported = true;
  override readonly subscriptionPaymentMethodChangeSupported = true;
  override readonly subscriptionPlanChangeSupported = true;
  override readonly startsSubscriptions = true;
  override readonly storesCards = true;
  abstract override readonly changesPlanWithoutCard: boolean;
  abstract override readonly discountsPlanChange: boolean;
  abstract override readonly sellsTitles: boolean;
  abstract override readonly paysBills: boolean;
  abstract override readonly isPaidByHand: PaymentRule;
  abstract override readonly resumesFirstPayment: boolean;
  abstract override readonly confirmsCharges: boolean;
  abstract override readonly ordersCancellable: boolean;
  abstract override readonly ordersRepayable: boolean;
  abstract override readonly chargesStoredCards: boolean;
  abstract override readonly hasCheckout: boolean;
  abstract override readonly asksOnOwnPage: boolean;
  abstract override readonly needsPointer: boolean;

  constructor(id: PaymentMethodId, system: PaymentSystem) {
    super(id, PaymentMethodRank.Primary, system);
  }
}

class StripePaymentMethod extends GatewayPaymentMethod {
  override readonly customerPaymentMethodsRemovable = true;
  override readonly secondaryPaymentMethodsSupported = true;
  override readonly changesPlanWithoutCard = false;
  override readonly discountsPlanChange = false;
  override readonly sellsTitles = true;
  override readonly paysBills = false;
  override readonly isPaidByHand = never;
  override readonly resumesFirstPayment = false;
  override readonly confirmsCharges = true;
  override readonly ordersCancellable = true;
  override readonly ordersRepayable = true;
  override readonly chargesStoredCards = true;
  override readonly hasCheckout = true;
  override readonly asksOnOwnPage = true;
  override readonly needsPointer = false;

  constructor() {
    super(PaymentMethodId.Stripe, PaymentSystem.Stripe);
  }
}

class AdyenPaymentMethod extends GatewayPaymentMethod {
  override readonly changesPlanWithoutCard = false;
  override readonly discountsPlanChange = true;
  override readonly sellsTitles = true;
  override readonly paysBills = true;
  override readonly isPaidByHand: PaymentRule = ({ customerPaymentMethodType: type }) =>
    isNonRecurringPaymentMethodType(type);
  override readonly resumesFirstPayment = true;
  override readonly confirmsCharges = false;
  override readonly ordersCancellable = false;
  override readonly ordersRepayable = true;
  override readonly chargesStoredCards = false;
  override readonly hasCheckout = false;
  override readonly asksOnOwnPage = false;
  override readonly needsPointer = false;

  constructor() {
    super(PaymentMethodId.Adyen, PaymentSystem.Adyen);
  }
}

class HypPaymentMethod extends GatewayPaymentMethod {
  override readonly customerPaymentMethodsRemovable = true;
  override readonly subscriptionRefundSupported = true;
  override readonly changesPlanWithoutCard = false;
  override readonly discountsPlanChange = true;
  override readonly sellsTitles = false;
  override readonly paysBills = false;
  override readonly isPaidByHand = never;
  override readonly resumesFirstPayment = false;
  override readonly confirmsCharges = false;
  override readonly ordersCancellable = false;
  override readonly ordersRepayable = false;
  override readonly chargesStoredCards = true;
  override readonly hasCheckout = false;
  override readonly asksOnOwnPage = false;
  override readonly needsPointer = true;

  constructor() {
    super(PaymentMethodId.Hyp, PaymentSystem.Hyp);
  }
}

class YunoPaymentMethod extends GatewayPaymentMethod {
  override readonly customerPaymentMethodsRemovable = true;
  override readonly subscriptionRefundSupported = true;
  override readonly changesPlanWithoutCard = true;
  override readonly discountsPlanChange = true;
  override readonly sellsTitles = false;
  override readonly paysBills = true;
  // It charges by itself what it has stored.
  override readonly isPaidByHand: PaymentRule = ({ customerPaymentMethodId: id }) => id === undefined;
  override readonly resumesFirstPayment = false;
  override readonly confirmsCharges = false;
  override readonly ordersCancellable = false;
  override readonly ordersRepayable = false;
  override readonly chargesStoredCards = false;
  override readonly hasCheckout = true;
  override readonly asksOnOwnPage = false;
  override readonly needsPointer = true;

  constructor() {
    super(PaymentMethodId.Yuno, PaymentSystem.Yuno);
  }
}

class BillingPaymentMethod extends PaymentMethod {
  override readonly sellsTitles = true;

  constructor() {
    super(PaymentMethodId.Billing, PaymentMethodRank.Primary);
  }
}

class SpinProPaymentMethod extends PaymentMethod {
  override readonly startsSubscriptions = true;
  override readonly ordersCancellable = true;

  constructor() {
    super(PaymentMethodId.SpinPro, PaymentMethodRank.Secondary, PaymentSystem.SpinPro);
  }
}

class ExternalStorePaymentMethod extends PaymentMethod {
  override readonly managedByExternalStore = true;
  override readonly startsSubscriptions = true;

  constructor(id: PaymentMethodId) {
    super(id, PaymentMethodRank.Primary);
  }
}

class VoucherPaymentMethod extends PaymentMethod {
  constructor() {
    super(PaymentMethodId.Voucher, PaymentMethodRank.Special);
  }
}

class UnsupportedPaymentMethod extends PaymentMethod {
  constructor() {
    super(PaymentMethodId.Unsupported, PaymentMethodRank.Special);
  }
}

const unsupported = /* @__PURE__ */ new UnsupportedPaymentMethod();
let registry: readonly PaymentMethod[] | undefined;

/** In the order in which a build prefers them. */
function getRegistry(): readonly PaymentMethod[] {
  registry ??= Object.values({
    [PaymentMethodId.Stripe]: new StripePaymentMethod(),
    [PaymentMethodId.Adyen]: new AdyenPaymentMethod(),
    [PaymentMethodId.Hyp]: new HypPaymentMethod(),
    [PaymentMethodId.Yuno]: new YunoPaymentMethod(),
    [PaymentMethodId.Billing]: new BillingPaymentMethod(),
    [PaymentMethodId.SpinPro]: new SpinProPaymentMethod(),
    [PaymentMethodId.ITunes]: new ExternalStorePaymentMethod(PaymentMethodId.ITunes),
    [PaymentMethodId.GooglePlay]: new ExternalStorePaymentMethod(PaymentMethodId.GooglePlay),
    [PaymentMethodId.Amazon]: new ExternalStorePaymentMethod(PaymentMethodId.Amazon),
    [PaymentMethodId.Roku]: new ExternalStorePaymentMethod(PaymentMethodId.Roku),
    [PaymentMethodId.Voucher]: new VoucherPaymentMethod(),
    [PaymentMethodId.Unsupported]: unsupported,
  } satisfies Record<PaymentMethodId, PaymentMethod>);
  return registry;
}

/** The same object for the same id, for the whole run. All unknown ids share the unsupported method. */
export function getPaymentMethod(id: string): PaymentMethod {
  return getRegistry().find((method) => method.id === id) ?? unsupported;
}

/** Those that the back office itself offers. */
export function getVarnelPaymentMethods(): PaymentMethod[] {
  return getRegistry().filter(
    ({ type, managedByExternalStore }) => type !== PaymentMethodRank.Special && !managedByExternalStore,
  );
}

export function isVarnelPaymentMethod(id: string): boolean {
  return getVarnelPaymentMethods().some((method) => method.id === id);
}

/** Whether the provider's form can be filled in on this device. */
export function isFormUsable({ needsPointer }: Pick<PaymentMethod, 'needsPointer'>): boolean {
  return !needsPointer || isMobile || isMouseAvailable;
}

/** Whether somebody without a stored card can pay for a subscription on this device. */
export function takesNewCustomer(method: PaymentMethod): boolean {
  return method.asksOnOwnPage ? isAnyBrowser : isFormUsable(method);
}

export function isPrimaryPaymentMethod(id: string): boolean {
  return getPaymentMethod(id).primary;
}

/** The methods to enable: the first primary one, and behind it, if it accepts them, all that are not primary. */
export function filterSupportedPaymentMethods(methods: readonly PaymentMethod[]): PaymentMethod[] {
  const primary = methods.find((method) => method.primary);
  if (!primary) return [];
  return primary.secondaryPaymentMethodsSupported
    ? [primary, ...methods.filter((method) => !method.primary)]
    : [primary];
}

export function areCustomerPaymentMethodsSupported(system: PaymentSystem | undefined): boolean {
  return system !== undefined && getPaymentMethod(system).storesCards;
}

export function isCheckoutPaymentSystem(system: PaymentSystem | undefined): boolean {
  return system !== undefined && getPaymentMethod(system).hasCheckout;
}
