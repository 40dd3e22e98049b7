import { forwardToPart } from '../../core/forwardTo';
import { loadCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { PaymentMethod } from '../../model/commerce/PaymentMethod';
import type { PaymentSystem } from '../../model/commerce/paymentTypes';
import { asyncStorage } from '../../platform/asyncStorage';
import type { StoredItem } from '../../platform/storage';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { initializeProfilerTag, Profiler } from '../developer/Profiler';

export type PaymentWork = typeof import('./paymentWork');

/** All but the methods themselves: few starts need it. */
export const loadPaymentWork = () => loadCode(import('./paymentWork'));

const operations = forwardToPart(
  (payment: PaymentModule): Promise<PaymentWork> => payment.openWork(),
  'createOrder',
  'getOrder',
  'getFinalizedOrder',
  'startRepayment',
  'getAdyenConfiguration',
  'confirmAdyenPayment',
  'getStripePublicKey',
  'redirectToStripeCustomerPortal',
  'completeCheckoutSession',
  'getYunoConfiguration',
  'getCustomerPaymentMethods',
  'getCustomerPaymentMethodById',
  'getCustomerCreditCards',
  'getRemovableCards',
  'deleteCustomerPaymentMethods',
  'addAdyenCustomerPaymentMethod',
  'addYunoCard',
  'getAddCustomerPaymentMethodUrl',
  'getVoucher',
  'getVoucherDetails',
);

class PaymentOperations {}
Object.assign(PaymentOperations.prototype, operations);

/** Everything about paying, as `mw.payment`. */
export abstract class PaymentModule extends (PaymentOperations as new () => typeof operations) {
  /** The current one first. Empty until they are known. */
  paymentMethods: readonly PaymentMethod[] = [];
  private loading?: Promise<void>;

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

  /** Asks for the methods. The preferred one becomes the current one. Never rejects. */
  async initialize(preferredMethodId?: string): Promise<void> {
    Profiler.entry(initializeProfilerTag, 'payment initialize');
    this.loading = this.loadMethods(this.loading, preferredMethodId);
    await this.loading;
    Profiler.entry(initializeProfilerTag, 'payment initialize end');
  }

  /** For whoever is about to sell something. Never rejects: without an answer, the next one who waits asks again. */
  waitForMethods(): Promise<void> {
    return this.loading ?? this.initialize();
  }

  /** For whoever only needs them where titles or plans are for sale. Elsewhere it asks nobody. */
  async waitForMethodsIfSelling(): Promise<void> {
    if (mw.configuration.isAnythingForSale) await this.waitForMethods();
  }

  uninitialize(): void {}

  async getSupportedPrimaryPaymentMethods(): Promise<PaymentMethod[]> {
    return (await this.getSupportedPaymentMethods()).filter(({ primary }) => primary);
  }

  isPaymentMethodSupported(id: string): boolean {
    return this.paymentMethods.some((method) => method.id === id);
  }

  /** The viewer's choice among the methods outlives a sign-out. */
  async getCrossLoginData(): Promise<StoredItem[]> {
    const key = AsyncStorageKey.PaymentMethodId;
    const value = await asyncStorage.getSecureItem(key);
    return value ? [{ key, value }] : [];
  }

  /** In the order of preference of this build. */
  abstract getSupportedPaymentMethods(): Promise<PaymentMethod[]>;

  /** Refuses whoever can't pay. */
  abstract openWork(): Promise<PaymentWork>;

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
