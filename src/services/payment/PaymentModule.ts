import type { Configuration } from '../../app/config/Configuration';
import type { PaymentMethod } from '../../model/commerce/PaymentMethod';
import type { Voucher } from '../../model/commerce/vouchers/Voucher';
import type { StoredItem } from '../../platform/storage';

/** Everything about paying, as `mw.payment`. Paying is switched off: no method is offered, so nothing is for sale. */
export abstract class PaymentModule {
  /** The current one first. */
  readonly paymentMethods: readonly PaymentMethod[] = [];

  get paymentMethod(): PaymentMethod | undefined {
    return this.paymentMethods[0];
  }

  get paymentsEnabled(): boolean {
    return this.paymentMethods.length > 0;
  }

  async initialize(_configuration: Configuration): Promise<void> {}

  /** The viewer's choice among the methods, of which there is none. */
  async getCrossLoginData(): Promise<StoredItem[]> {
    return [];
  }

  abstract getVoucher(code: string): Promise<Voucher>;

  abstract getStripePublicKey(): Promise<string>;
}
