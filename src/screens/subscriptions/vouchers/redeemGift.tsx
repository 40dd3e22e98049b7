import { t } from '../../../i18n/i18n';
import type { VoucherUse } from '../../../i18n/wording/vouchers';
import { applyGiftVoucherCode } from '../../../services/payment/voucherCodes';
import { startSubscriptionUsingVoucher } from '../../../services/subscriptions/purchases';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import type { CheckedCode } from './VoucherPopup';
import { VoucherPopup } from './VoucherPopup';

/** Lets the viewer start or extend a subscription with the code of a gift. Answers whether that may have happened. */
export function redeemGift(): Promise<boolean> {
  return askInDialog<boolean>(
    (answer) => (
      <VoucherPopup title={t('subscription.redeemCode')} apply={describeGift} activate={activate} onEnd={answer} />
    ),
    {
      stays: true,
    },
  );
}

async function activate(code: string, { reference, currentSubscriptionEndDate: formerEnd }: VoucherUse): Promise<void> {
  await startSubscriptionUsingVoucher({ code, productId: reference.referenceId, formerEnd });
}

async function describeGift(code: string): Promise<CheckedCode> {
  const gift = await applyGiftVoucherCode(code);
  const { details, reference } = gift.voucher;
  if (!('purchaseDetails' in gift)) {
    return { details, reference, currentSubscriptionEndDate: gift.currentSubscriptionEndDate };
  }
  const { product, offer } = gift.purchaseDetails;
  return { details, reference, newPlan: { product, currency: offer.currency ?? '', vouchers: [gift.voucher] } };
}
