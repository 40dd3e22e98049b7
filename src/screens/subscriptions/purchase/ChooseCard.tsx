import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isAnyBrowser } from '../../../platform/flags';
import type {
  SubscriptionPurchase,
  SubscriptionPurchaseState,
} from '../../../services/subscriptions/SubscriptionPurchase';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { Popup } from '../../../ui/kit/modal/Popup';
import { PopupAction, popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { getChoicePopupWidth } from '../../payment/choiceTileStyles';
import { PurchaseTerms } from '../../payment/PurchaseTerms';
import { CARD_TILE, CardList } from './CardList';

interface Props {
  readonly purchase: SubscriptionPurchase;
  readonly state: SubscriptionPurchaseState;
}

/** With one of the cards that the provider keeps. It is charged by the press, so the price stands on the button. */
export function ChooseCard({ purchase, state: { cards, card, choice, payment } }: Props) {
  const { t } = useTranslation();
  const { goBack } = purchase;
  const hasPage = isAnyBrowser && payment?.method.id === PaymentMethodId.Stripe;
  if (!card) {
    return (
      <MessagePopup
        visible
        title={t('subscription.purchase.popup.noCard')}
        message={t(`subscription.purchase.popup.${hasPage ? 'newCardMessage' : 'noCardMessage'}`)}
        positiveLabel={t('common.continue')}
        negativeLabel={t('common.back')}
        onPositive={hasPage ? purchase.payElsewhere : undefined}
        onNegative={goBack}
        onModalClose={goBack}
      />
    );
  }
  const price = payment && formatCurrency(payment.price, payment.offer.currency);
  const isHyp = payment?.method.id === PaymentMethodId.Hyp;
  return (
    <Popup
      visible
      title={choice?.product.name}
      subtitle={t('subscription.purchase.popup.chooseCard')}
      width={getChoicePopupWidth(CARD_TILE)}
      actions={hasPage || isHyp ? [...popupReversedActions, PopupAction.NEUTRAL] : popupReversedActions}
      neutralLabel={t(isHyp ? 'payments.method.add' : 'payments.method.otherPaymentMethod')}
      onNeutral={isHyp ? purchase.addCard : purchase.payElsewhere}
      positiveLabel={t('subscription.purchase.popup.purchase', { price })}
      negativeLabel={t('common.back')}
      onPositive={purchase.pay}
      onNegative={goBack}
      onModalClose={goBack}
    >
      <CardList
        cards={cards}
        selected={card}
        label={t('subscription.purchase.popup.chooseCard')}
        onSelect={purchase.chooseCard}
      />
      <PurchaseTerms />
    </Popup>
  );
}
