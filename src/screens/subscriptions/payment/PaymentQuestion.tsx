import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { getAmountToPay } from '../../../model/commerce/billingPayments';
import type { SubscriptionPayment } from '../../../model/commerce/subscriptionPayments';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

interface Props {
  /** That the viewer may pay at once. Without it, the new means of payment are to be confirmed. */
  readonly bill?: SubscriptionPayment;
  readonly onAnswer: (isYes: boolean) => void;
}

/** Over whatever asks it, and goes on with the answer. */
export function PaymentQuestion({ bill, onAnswer }: Props) {
  const { t } = useTranslation();
  const texts = bill
    ? {
        message: t('subscription.pendingPayment.confirmationPopup.message', { price: describe(bill) }),
        positiveLabel: t('subscription.pendingPayment.confirmationPopup.pay'),
        negativeLabel: t('subscription.pendingPayment.confirmationPopup.close'),
      }
    : { message: t('payments.method.confirmChange'), positiveLabel: t('common.yes') };
  const no = () => onAnswer(false);
  return (
    <MessagePopup
      visible
      {...texts}
      reverseActions
      onPositive={() => onAnswer(true)}
      onNegative={no}
      onModalClose={no}
    />
  );
}

function describe(bill: SubscriptionPayment): string {
  const { amount, currency } = getAmountToPay(bill);
  return formatCurrency(amount, currency);
}
