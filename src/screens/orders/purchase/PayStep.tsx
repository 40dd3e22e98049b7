import { useRef } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { getPaymentReturnUrl } from '../../../services/payment/checkoutReturn';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ExternalRoute } from '../../../ui/frame/navigation/shareLinks';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ProviderForm } from '../../payment/gateways/ProviderForm';
import { PurchaseTerms } from '../../payment/PurchaseTerms';
import { describeRental } from './describeRental';
import type { Purchase, PurchaseState, PurchaseSubject } from './Purchase';

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({
    text: { color: popup.text, textAlign: 'center', width: '100%', marginBottom: dimensions.margins.medium },
    form: { width: '100%', maxWidth: dimensions.popup.width, marginTop: dimensions.margins.medium },
  }),
);

/** What is bought, for how much, and the provider's form. */
export function PayStep({ purchase, state }: { readonly purchase: Purchase; readonly state: PurchaseState }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const returnUrl = useRef(getReturnUrl(purchase.subject)).current;
  const { product, price, methodId, isPaying, isAwaited, canPay } = state;
  if (!product || !price || !methodId) return null;
  const priceText = formatCurrency(price.amount, price.currency);
  const rental = describeRental(t, product);
  return (
    <Popup
      visible
      title={product.name}
      subtitle={priceText}
      subtitleType={TextType.PaymentProductPrice}
      actions={popupReversedActions}
      positiveLabel={t(rental ? 'payments.rentWithPrice' : 'payments.buyWithPrice', { price: priceText })}
      menuButtonDisabled={[!canPay, isPaying && !isAwaited]}
      menuButtonLoading={[isPaying]}
      scrollable
      // A sheet that flies away would take the payment along.
      dismissable={false}
      onPositive={purchase.pay}
      onNegative={purchase.close}
      onModalClose={purchase.close}
    >
      {[rental, product.description].map((text) =>
        text && !isAwaited ? (
          <ZorvanText key={text} textType={TextType.PaymentProductDescription} numberOfLines={3} style={styles.text}>
            {text}
          </ZorvanText>
        ) : null,
      )}
      <View style={styles.form}>
        <ProviderForm
          methodId={methodId}
          amount={price}
          returnUrl={returnUrl}
          startPayment={purchase.startPayment}
          onReady={purchase.onFormReady}
          onValidityChange={purchase.onValidityChange}
          onSuccess={purchase.onPaid}
          onFailure={purchase.onPaymentFailure}
        />
        <PurchaseTerms />
      </View>
    </Popup>
  );
}

/** Its details take up what the bank has said. */
function getReturnUrl({ media }: PurchaseSubject): string {
  const [id, vendor] = [media.id, media.vendor].map(encodeURIComponent);
  return getPaymentReturnUrl({ id, type: media.getType(), vendor }, ExternalRoute.Asset);
}
