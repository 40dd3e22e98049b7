import type { BillingPayment, SubscriptionPayment } from '../../../model/commerce/subscriptionPayments';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { subscribe } from '../purchase/subscribe';
import { PayBillDialog } from './PayBillDialog';

/** Has the viewer pay for one period of a subscription, with which that may start again. */
export async function payBill(payment: SubscriptionPayment, held: UserSubscriptionObject): Promise<void> {
  const isSuspended = held.isSuspended();
  const plan = held.subscription.products.find(({ id }) => id === payment.productId) ?? held.product;
  const billing = await askInDialog<BillingPayment | undefined>(
    (answer) => <PayBillDialog payment={payment} plan={plan} isSuspended={isSuspended} onEnd={answer} />,
    { stays: true },
  );
  if (billing && (isSuspended || billing.bankSlipInfo)) {
    await subscribe(held.subscription, { userSubscriptionId: held.id });
  }
}
