import { boProxy } from '../../backoffice/core/boProxy';
import { PaymentModule } from './PaymentModule';

/** After a sign-in. */
export class DefaultPaymentModule extends PaymentModule {
  getVoucher(code: string) {
    return boProxy.bo.getVoucher(code);
  }

  getStripePublicKey() {
    return boProxy.bo.getStripePublicKey();
  }
}
