import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { describePlanTerms } from '../../../i18n/wording/purchaseTerms';
import { PaymentPopup } from '../../payment/PaymentPopup';
import { PurchaseTerms } from '../../payment/PurchaseTerms';
import type { SubscriptionPurchaseState } from './SubscriptionPurchase';

interface Props {
  readonly state: SubscriptionPurchaseState;
  readonly onCancel: () => void;
}

/** In the provider's own form. */
export function PayForPlan({ state: { choice, payment, task }, onCancel }: Props) {
  const { t } = useTranslation();
  if (!choice || !payment || !task) return null;
  const price = formatCurrency(task.amount.amount, task.amount.currency);
  return (
    <PaymentPopup
      methodId={payment.method.id}
      task={task}
      title={choice.product.name}
      subtitle={describePlanTerms(t, choice, payment)}
      confirmLabel={t('subscription.purchase.popup.purchase', { price })}
      giveUpLabel={t('subscription.purchase.cancelOrder')}
      onCancel={onCancel}
    >
      <PurchaseTerms />
    </PaymentPopup>
  );
}
