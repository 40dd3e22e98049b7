import { useMemo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { getPaymentReturnUrl } from '../../../services/payment/checkoutReturn';
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ExternalRoute } from '../../../ui/frame/navigation/shareLinks';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { PaymentPopup } from '../../payment/PaymentPopup';
import { PurchaseTerms } from '../../payment/PurchaseTerms';
import { describePress, describeRental } from './describeRental';
import type { PurchaseState, PurchaseSubject, TitlePurchase } from './TitlePurchase';

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({
    text: { color: popup.text, textAlign: 'center', width: '100%', marginBottom: dimensions.margins.medium },
  }),
);

/** What is bought, for how much, and the provider's form. */
export function PayStep({ purchase, state }: { readonly purchase: TitlePurchase; readonly state: PurchaseState }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { product, price, methodId } = state;
  const task = useMemo(
    () => price && purchase.createTask(price, (orderId) => getReturnUrl(purchase.subject, orderId)),
    [purchase, price],
  );
  if (!product || !task || !methodId) return null;
  return (
    <PaymentPopup
      methodId={methodId}
      task={task}
      title={product.name}
      subtitle={formatCurrency(task.amount.amount, task.amount.currency)}
      confirmLabel={describePress(t, product, task.amount)}
      cancelLabel={t('common.cancel')}
      description={[describeRental(t, product), product.description].map((text) =>
        text ? (
          <ZorvanText key={text} textType={TextType.PaymentProductDescription} numberOfLines={3} style={styles.text}>
            {text}
          </ZorvanText>
        ) : null,
      )}
      onCancel={purchase.close}
    >
      <PurchaseTerms />
    </PaymentPopup>
  );
}

/** Its details take up what the bank has said. */
function getReturnUrl({ media }: PurchaseSubject, order: string): string {
  const [id, vendor, orderId] = [media.id, media.vendor, order].map(encodeURIComponent);
  return getPaymentReturnUrl({ id, type: media.getType(), vendor, orderId }, ExternalRoute.Asset);
}
