import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { describePlanTerms } from '../../../i18n/wording/purchaseTerms';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { describeAdyenForm } from '../../payment/gateways/describeAdyenForm';
import { PaymentPopup } from '../../payment/PaymentPopup';
import { PurchaseTerms } from '../../payment/PurchaseTerms';
import type { SubscriptionPurchaseState } from './SubscriptionPurchase';

interface Props {
  readonly state: SubscriptionPurchaseState;
  /** The plan comes with a new account: paying for it is one of the pages on the way to that. */
  readonly isSignUp: boolean;
  readonly onCancel: () => void;
}

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({
    terms: { color: popup.text, textAlign: 'center', width: '100%', marginBottom: dimensions.margins.medium },
  }),
);

/** In the provider's own form. */
export function PayForPlan({ state: { choice, payment, task }, isSignUp, onCancel }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  if (!choice || !payment || !task) return null;
  const price = formatCurrency(task.amount.amount, task.amount.currency);
  return (
    <PaymentPopup
      methodId={payment.method.id}
      task={task}
      confirmLabel={t('subscription.purchase.popup.purchase', { price })}
      {...describeForm(payment.method.id)}
      onCancel={onCancel}
    >
      <ZorvanText textType={TextType.Callout} style={styles.terms}>
        {describePlanTerms(t, choice, payment)}
      </ZorvanText>
    </PaymentPopup>
  );

  function describeForm(methodId: PaymentMethodId) {
    if (isSignUp) {
      return {
        title: t('registration.payment.title'),
        cancelLabel: t('registration.payment.back'),
        giveUpLabel: t('registration.payment.cancelOrder'),
        below: <PurchaseTerms />,
        fullScreen: true,
      };
    }
    if (methodId !== PaymentMethodId.Yuno) return describeAdyenForm(t);
    return {
      title: t('subscription.purchase.choosePaymentMethod'),
      cancelLabel: t('subscription.purchase.cancel'),
      giveUpLabel: t('subscription.purchase.cancelOrder'),
      below: <PurchaseTerms />,
      fullScreen: isBigScreen,
      ignoresBack: isBigScreen,
    };
  }
}
