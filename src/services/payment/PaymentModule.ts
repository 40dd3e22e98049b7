import type { Configuration } from '../../app/config/Configuration';
import { loadCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { OrderObject } from '../../model/commerce/OrderObject';
import { OrderStatus } from '../../model/commerce/orderTypes';
import type { PaymentMethod } from '../../model/commerce/PaymentMethod';
import type { PaymentSystem } from '../../model/commerce/paymentTypes';
import { PaymentMethodId } from '../../model/commerce/paymentTypes';
import { asyncStorage } from '../../platform/asyncStorage';
import type { StoredItem } from '../../platform/storage';
import { AsyncStorageKey } from '../../platform/storageKeys';

const REPEATABLE_METHODS: readonly unknown[] = [PaymentMethodId.Stripe, PaymentMethodId.Adyen];

export type PaymentWork = typeof import('./paymentWork');

/** All but the methods themselves: few starts need it. */
export const loadPaymentWork = () => loadCode(import('./paymentWork'));

/** Everything about paying, as `mw.payment`. */
export abstract class PaymentModule {
  /** The current one first. Empty until they are known. */
  paymentMethods: readonly PaymentMethod[] = [];
  private loading?: Promise<void>;

  readonly createOrder = this.operation('createOrder');
  readonly getOrder = this.operation('getOrder');
  readonly getFinalizedOrder = this.operation('getFinalizedOrder');
  readonly startPayment = this.operation('startPayment');
  readonly startRepayment = this.operation('startRepayment');

  readonly getAdyenConfiguration = this.operation('getAdyenConfiguration');
  readonly confirmAdyenPayment = this.operation('confirmAdyenPayment');
  readonly getStripePublicKey = this.operation('getStripePublicKey');
  readonly redirectToStripeCustomerPortal = this.operation('redirectToStripeCustomerPortal');
  readonly completeCheckoutSession = this.operation('completeCheckoutSession');
  readonly getYunoConfiguration = this.operation('getYunoConfiguration');

  readonly getCustomerPaymentMethods = this.operation('getCustomerPaymentMethods');
  readonly getCustomerPaymentMethodById = this.operation('getCustomerPaymentMethodById');
  readonly getCustomerCreditCards = this.operation('getCustomerCreditCards');
  readonly getRemovableCards = this.operation('getRemovableCards');
  readonly deleteCustomerPaymentMethods = this.operation('deleteCustomerPaymentMethods');
  readonly addAdyenCustomerPaymentMethod = this.operation('addAdyenCustomerPaymentMethod');
  readonly addYunoCard = this.operation('addYunoCard');
  readonly getAddCustomerPaymentMethodUrl = this.operation('getAddCustomerPaymentMethodUrl');

  readonly getVoucher = this.operation('getVoucher');
  readonly getVoucherDetails = this.operation('getVoucherDetails');

  get paymentMethod(): PaymentMethod | undefined {
    return this.paymentMethods[0];
  }

  get paymentSystem(): PaymentSystem | undefined {
    return this.paymentMethod?.paymentSystem;
  }

  get paymentsEnabled(): boolean {
    return this.paymentMethods.length > 0;
  }

  get paymentMethodsManagementSupported(): boolean {
    return this.paymentsEnabled && Boolean(this.paymentMethod?.customerPaymentMethodsRemovable);
  }

  get vouchersSupported(): boolean {
    return this.paymentsEnabled && Boolean(this.paymentMethod?.vouchersSupported);
  }

  /** Asks for the methods, where anything is for sale. The preferred one becomes the current one. Never rejects. */
  async initialize(configuration: Configuration, preferredMethodId?: string): Promise<void> {
    if (!configuration.isAnythingForSale) return;
    this.loading = this.loadMethods(this.loading, preferredMethodId);
    await this.loading;
  }

  /** For whoever is about to judge a price. Never rejects: without an answer, the next one who waits asks again. */
  waitForMethods(): Promise<void> {
    return this.loading ?? this.initialize(mw.configuration);
  }

  async getSupportedPrimaryPaymentMethods(): Promise<PaymentMethod[]> {
    return (await this.getSupportedPaymentMethods()).filter(({ primary }) => primary);
  }

  isPaymentMethodSupported(id: string): boolean {
    return this.paymentMethods.some((method) => method.id === id);
  }

  isOrderRepaymentAllowed({ orderStatus, paymentMethodId }: OrderObject): boolean {
    const isCurrent = this.paymentsEnabled && paymentMethodId === this.paymentMethod?.id;
    return orderStatus === OrderStatus.PaymentFailed && isCurrent && REPEATABLE_METHODS.includes(paymentMethodId);
  }

  /** The viewer's choice among the methods outlives a sign-out. */
  async getCrossLoginData(): Promise<StoredItem[]> {
    const key = AsyncStorageKey.PaymentMethodId;
    const value = await asyncStorage.getSecureItem(key);
    return value ? [{ key, value }] : [];
  }

  /** In the order of preference of this build. */
  abstract getSupportedPaymentMethods(): Promise<PaymentMethod[]>;

  protected abstract operation<Name extends keyof PaymentWork>(name: Name): PaymentWork[Name];

  private async loadMethods(before: Promise<void> | undefined, preferredMethodId?: string): Promise<void> {
    await before;
    try {
      const { chooseMethods } = await loadPaymentWork();
      this.paymentMethods = await chooseMethods(await this.getSupportedPaymentMethods(), preferredMethodId);
    } catch (error) {
      Log.error('Payment', 'getSupportedPaymentMethods: error loading supported payment methods:', error);
      this.loading = undefined;
    }
  }
}
