import { useCallback, useMemo, useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { describePlanTerms } from '../../../i18n/wording/purchaseTerms';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import type { PlanPayment } from '../../../model/commerce/planChoice';
import { View } from '../../../ui/foundation/elements/View';
import { box, size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { RadioButton } from '../../../ui/kit/controls/RadioButton';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { choiceTileStylesUpdater, getChoicePopupWidth } from '../../payment/choiceTileStyles';
import type { SubscriptionPurchaseState } from './SubscriptionPurchase';

interface Props extends Pick<SubscriptionPurchaseState, 'choice' | 'payments'> {
  readonly onChoose: (payment: PlanPayment) => void;
  readonly onCancel: () => void;
}

/** Two of them fit on a phone. */
const TILE = box(size(360, 150), size(190, 130));

/** How to pay. What the provider knows no more of than the order is paid for by the press itself. */
export function ChooseMethod({ choice, payments, onChoose, onCancel }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(choiceTileStylesUpdater);
  const items = useMemo(() => payments.map((payment) => ({ id: payment.method.id, payment })), [payments]);
  const [chosenId, setChosenId] = useState<PaymentMethodId>();
  const selected = items.find(({ id }) => id === chosenId) ?? items[0];
  const renderItem = useCallback(
    ({ payment }: { readonly payment: PlanPayment }, isSelected: boolean) => (
      <View style={styles.tile}>
        <ZorvanText textType={TextType.PaymentProductTitle} numberOfLines={2} style={styles.text}>
          {t(payment.method.displayName)}
        </ZorvanText>
        {payment.method.id === PaymentMethodId.SpinPro && <Icon type={IconType.Oxxo} color="currentColor" />}
        <RadioButton selected={isSelected} />
      </View>
    ),
    [styles, t],
  );
  if (!selected) return null;
  const { offer, price } = selected.payment;
  const priceText = formatCurrency(price, offer.currency);
  const isCash = selected.id === PaymentMethodId.SpinPro;
  return (
    <Popup
      visible
      title={choice?.product.name}
      subtitle={choice && describePlanTerms(t, choice, selected.payment)}
      subtitleType={TextType.PaymentProductPrice}
      width={getChoicePopupWidth(TILE)}
      actions={popupReversedActions}
      positiveLabel={t(`subscription.purchase.popup.${isCash ? 'purchase' : 'next'}`, { price: priceText })}
      negativeLabel={t('common.back')}
      onPositive={() => onChoose(selected.payment)}
      onNegative={onCancel}
      onModalClose={onCancel}
    >
      <PagedList
        items={items}
        selectedId={selected.id}
        tileSize={TILE}
        visibleCount={items.length}
        label={t('subscription.purchase.popup.chooseMethod')}
        focusOnAppear
        renderItem={renderItem}
        onPress={({ id }) => setChosenId(id)}
      />
    </Popup>
  );
}
