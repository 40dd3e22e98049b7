import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { PaymentMethod } from '../../model/commerce/PaymentMethod';
import type { PaymentWork } from './PaymentModule';
import { loadPaymentWork, PaymentModule } from './PaymentModule';

/** After a sign-in. */
export class DefaultPaymentModule extends PaymentModule {
  async getSupportedPaymentMethods(): Promise<PaymentMethod[]> {
    const methods = (await loadPaymentWork()).getMethodsOfBuild();
    const offered = methods.length > 0 ? await boProxy.bo.getPaymentMethods() : [];
    return methods.filter((method) => offered.includes(method));
  }

  async openWork(): Promise<PaymentWork> {
    const [work] = await Promise.all([loadPaymentWork(), this.waitForMethods()]);
    // Another viewer may have signed in meanwhile, who must not pay for this one.
    if (mw.payment !== this) throw new MWError(MWErrorType.OperationCanceled, 'The viewer has signed out');
    return work;
  }
}
