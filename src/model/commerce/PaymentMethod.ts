import { EXTERNAL_STORE_IDS } from './externalStores';
import { PaymentMethodId, PaymentMethodRank, PaymentSystem } from './paymentTypes';

const BACK_OFFICE_IDS = [
  PaymentMethodId.Stripe,
  PaymentMethodId.Billing,
  PaymentMethodId.Adyen,
  PaymentMethodId.Hyp,
  PaymentMethodId.Yuno,
  PaymentMethodId.SpinPro,
];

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
  readonly subscriptionRefundSupported: boolean = false;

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

/** The card gateways, which all take vouchers and let a running subscription change its plan and its card. */
abstract class GatewayPaymentMethod extends PaymentMethod {
  override readonly vouchersSupported = true;
  override readonly subscriptionPaymentMethodChangeSupported = true;
  override readonly subscriptionPlanChangeSupported = true;

  constructor(id: PaymentMethodId, system: PaymentSystem) {
    super(id, PaymentMethodRank.Primary, system);
  }
}

class StripePaymentMethod extends GatewayPaymentMethod {
  override readonly customerPaymentMethodsRemovable = true;
  override readonly secondaryPaymentMethodsSupported = true;

  constructor() {
    super(PaymentMethodId.Stripe, PaymentSystem.Stripe);
  }
}

class AdyenPaymentMethod extends GatewayPaymentMethod {
  constructor() {
    super(PaymentMethodId.Adyen, PaymentSystem.Adyen);
  }
}

class HypPaymentMethod extends GatewayPaymentMethod {
  override readonly customerPaymentMethodsRemovable = true;
  override readonly subscriptionRefundSupported = true;

  constructor() {
    super(PaymentMethodId.Hyp, PaymentSystem.Hyp);
  }
}

class YunoPaymentMethod extends GatewayPaymentMethod {
  override readonly customerPaymentMethodsRemovable = true;
  override readonly subscriptionRefundSupported = true;

  constructor() {
    super(PaymentMethodId.Yuno, PaymentSystem.Yuno);
  }
}

class BillingPaymentMethod extends PaymentMethod {
  constructor() {
    super(PaymentMethodId.Billing, PaymentMethodRank.Primary);
  }
}

class SpinProPaymentMethod extends PaymentMethod {
  constructor() {
    super(PaymentMethodId.SpinPro, PaymentMethodRank.Secondary, PaymentSystem.SpinPro);
  }
}

class ExternalStorePaymentMethod extends PaymentMethod {
  override readonly managedByExternalStore = true;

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

/** The same object for the same id, for the whole run. All unknown ids share the unsupported method. */
export function getPaymentMethod(id: string): PaymentMethod {
  registry ??= [
    new StripePaymentMethod(),
    new BillingPaymentMethod(),
    new AdyenPaymentMethod(),
    new HypPaymentMethod(),
    new YunoPaymentMethod(),
    new SpinProPaymentMethod(),
    new VoucherPaymentMethod(),
    ...EXTERNAL_STORE_IDS.map((storeId) => new ExternalStorePaymentMethod(storeId)),
  ];
  return registry.find((method) => method.id === id) ?? unsupported;
}

/** Whether the back office itself offers the method. */
export function isVarnelPaymentMethod(id: string): boolean {
  return BACK_OFFICE_IDS.some((known) => known === id);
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
