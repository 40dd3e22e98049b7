import { useCallback, useMemo, useState } from 'react';
import { useLocalized } from '../../../i18n/useLocalized';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isAnyBrowser } from '../../../platform/flags';
import type {
  SubscriptionPurchase,
  SubscriptionPurchaseState,
} from '../../../services/subscriptions/SubscriptionPurchase';
import { View } from '../../../ui/foundation/elements/View';
import { box, size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { RadioButton } from '../../../ui/kit/controls/RadioButton';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { Popup } from '../../../ui/kit/modal/Popup';
import { PopupAction, popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { describeCard, describeExpiry } from '../../orders/cards/describeCard';
import { choiceTileStylesUpdater, getChoicePopupWidth, VISIBLE_CHOICES } from '../../payment/choiceTileStyles';
import { PurchaseTerms } from '../../payment/PurchaseTerms';

interface Props {
  readonly purchase: SubscriptionPurchase;
  readonly state: SubscriptionPurchaseState;
}

const TILE = box(size(360, 240), size(180, 130));

/** With one of the cards that the provider keeps. It is charged by the press, so the price stands on the button. */
export function ChooseCard({ purchase, state: { cards, choice, payment } }: Props) {
  const { t } = useTranslation();
  const { capitalize } = useLocalized();
  const styles = useStyles(choiceTileStylesUpdater);
  const items = useMemo(() => cards.map((method) => ({ id: `${method.id}`, method })), [cards]);
  const [chosenId, setChosenId] = useState<string>();
  const selected = items.find(({ id }) => id === chosenId) ?? items[0];
  const renderItem = useCallback(
    ({ method }: { readonly method: CustomerPaymentMethod }, isSelected: boolean) => (
      <View style={styles.tile}>
        <ZorvanText textType={TextType.PaymentProductTitle} numberOfLines={1} style={styles.text}>
          {describeCard(method, capitalize)}
        </ZorvanText>
        <ZorvanText textType={TextType.PaymentProductDescription} style={styles.text}>
          {describeExpiry(method, t('payments.card.expires'))}
        </ZorvanText>
        <RadioButton selected={isSelected} />
      </View>
    ),
    [styles, capitalize, t],
  );
  const { goBack } = purchase;
  const hasPage = isAnyBrowser && payment?.method.id === PaymentMethodId.Stripe;
  if (!selected) {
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
      width={getChoicePopupWidth(TILE)}
      actions={hasPage || isHyp ? [...popupReversedActions, PopupAction.NEUTRAL] : popupReversedActions}
      neutralLabel={t(isHyp ? 'payments.method.add' : 'payments.method.otherPaymentMethod')}
      onNeutral={isHyp ? purchase.addCard : purchase.payElsewhere}
      positiveLabel={t('subscription.purchase.popup.purchase', { price })}
      negativeLabel={t('common.back')}
      onPositive={() => purchase.pay(selected.method)}
      onNegative={goBack}
      onModalClose={goBack}
    >
      <PagedList
        items={items}
        selectedId={selected.id}
        tileSize={TILE}
        visibleCount={VISIBLE_CHOICES}
        label={t('subscription.purchase.popup.chooseCard')}
        focusOnAppear
        renderItem={renderItem}
        onPress={({ id }) => setChosenId(id)}
      />
      <PurchaseTerms />
    </Popup>
  );
}
