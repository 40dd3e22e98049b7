import { mw } from '../../../core/mw';
import type { VoucherUse } from '../../../i18n/wording/vouchers';
import type { SubscriptionObject } from '../../../model/commerce/SubscriptionObject';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import { getVoucherReferenceForOrder } from '../../../model/commerce/vouchers/voucherMatching';
import { VoucherType } from '../../../model/commerce/vouchers/voucherTypes';
import { explainRefusal } from '../../../services/payment/voucherCodes';
import { isRedeemCodeAllowed } from '../../../services/subscriptions/permissions';
import { redeemDiscount } from '../../../services/subscriptions/purchases';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { VoucherPopup } from '../vouchers/VoucherPopup';
import type { FindAction } from './SubscriptionAction';

/** Makes the running subscription cheaper. */
export const findDiscount: FindAction = (t, { subscription, held: { userSubscription } }) => {
  if (!isRedeemCodeAllowed(userSubscription)) return undefined;
  const run = () =>
    askInDialog<boolean>(
      (answer) => (
        <VoucherPopup
          apply={(code) => describeDiscount(code, userSubscription, subscription)}
          activate={(code) => redeemDiscount(userSubscription.id, code)}
          note={userSubscription.voucher && t('payments.vouchers.cancelPreviousDiscount')}
          onEnd={answer}
        />
      ),
      { stays: true },
    );
  return { key: 'discount', text: t('payments.vouchers.redeemCode'), run };
};

async function describeDiscount(
  code: string,
  held: UserSubscriptionObject,
  { products }: SubscriptionObject,
): Promise<VoucherUse> {
  // The next bill may be that of another plan.
  const order = held.changeToOrderId ? await mw.payment.getOrder(held.changeToOrderId) : held.order;
  const { productId } = held.changeToOrderId ? order : held;
  const plan = products.find(({ id }) => id === productId);
  if (!plan) throw new Error(`Product ${productId} not found in subscription products`);
  const reference = getVoucherReferenceForOrder(order, plan);
  const { price: amount, currency = '', paymentMethodId, referenceId, referenceType } = reference;
  const query = { code, amount, currency, paymentMethodId, referenceId, referenceType };
  const details = await mw.payment.getVoucherDetails(query).catch(async (error: unknown) => {
    throw await explainRefusal(code, error, VoucherType.Gift);
  });
  return { details, reference, appliedToActiveSubscription: true };
}
