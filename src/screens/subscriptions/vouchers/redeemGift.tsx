import { t } from '../../../i18n/i18n';
import type { VoucherUse } from '../../../i18n/wording/vouchers';
import { applyGiftVoucherCode } from '../../../services/payment/voucherCodes';
import { startSubscriptionUsingVoucher } from '../../../services/subscriptions/purchases';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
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

async function describeGift(code: string): Promise<VoucherUse> {
  const gift = await applyGiftVoucherCode(code);
  const { details, reference } = gift.voucher;
  const currentSubscriptionEndDate = 'purchaseDetails' in gift ? undefined : gift.currentSubscriptionEndDate;
  return { details, reference, currentSubscriptionEndDate };
}
