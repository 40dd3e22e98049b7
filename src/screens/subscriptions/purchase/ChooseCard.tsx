import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { describePlanTerms } from '../../../i18n/wording/purchaseTerms';
import { isAnyBrowser } from '../../../platform/flags';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { CardPopup } from './CardPopup';
import type { SubscriptionPurchase, SubscriptionPurchaseState } from './SubscriptionPurchase';

interface Props {
  readonly purchase: SubscriptionPurchase;
  readonly state: SubscriptionPurchaseState;
}

/**
 * With one of the cards that the provider keeps, or on its page. A card is charged by the press, so the price stands on
 * the button.
 */
export function ChooseCard({ purchase, state: { cards, card, choice, payment } }: Props) {
  const { t } = useTranslation();
  const { goBack } = purchase;
  if (!card) {
    return (
      <InfoPopup
        visible
        title={t('subscription.purchase.popup.noCard')}
        message={t('subscription.purchase.popup.noCardMessage')}
        buttonLabel={t('common.back')}
        onClose={goBack}
      />
    );
  }
  const asksOnOwnPage = payment?.method.asksOnOwnPage;
  const add = asksOnOwnPage ? purchase.payElsewhere : purchase.addCard;
  return (
    <CardPopup
      title={t('registration.payment.title')}
      terms={choice && payment && describePlanTerms(t, choice, payment)}
      cards={cards}
      selected={card}
      label={t('subscription.purchase.popup.chooseCard')}
      onSelect={purchase.chooseCard}
      addLabel={t(asksOnOwnPage ? 'payments.method.otherPaymentMethod' : 'payments.method.add')}
      onAdd={isAnyBrowser || !asksOnOwnPage ? add : undefined}
      confirmLabel={t('subscription.purchase.popup.purchase', {
        price: payment && formatCurrency(payment.price, payment.offer.currency),
      })}
      onConfirm={purchase.pay}
      onCancel={goBack}
    />
  );
}
