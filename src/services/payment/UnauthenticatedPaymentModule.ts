import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { PaymentMethod } from '../../model/commerce/PaymentMethod';
import { loadPaymentWork, PaymentModule } from './PaymentModule';

/** Before a sign-in: it knows how this build can be paid, and refuses whatever needs an account. */
export class UnauthenticatedPaymentModule extends PaymentModule {
  override get paymentsEnabled(): boolean {
    return false;
  }

  async getSupportedPaymentMethods(): Promise<PaymentMethod[]> {
    return (await loadPaymentWork()).getMethodsOfBuild();
  }

  async openWork(): Promise<never> {
    throw new MWError(MWErrorType.NotSupported, 'Not supported');
  }
}
