import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { PaymentModule } from './PaymentModule';

/** Before a sign-in: it refuses whatever needs an account. */
export class UnauthenticatedPaymentModule extends PaymentModule {
  getVoucher = refuse;
  getStripePublicKey = refuse;
}

async function refuse(): Promise<never> {
  throw new MWError(MWErrorType.NotSupported, 'Not supported');
}
