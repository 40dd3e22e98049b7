import { useMemo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { isBigScreen, isPhone } from '../../../platform/flags';
import { getPaymentReturnUrl } from '../../../services/payment/checkoutReturn';
import { ExternalRoute } from '../../../ui/frame/navigation/shareLinks';
import { popupDefaultActions, popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { PopupHeading } from '../../../ui/kit/modal/PopupHeading';
import { PaymentPopup } from '../../payment/PaymentPopup';
import { PurchaseTerms } from '../../payment/PurchaseTerms';
import { describePress, describeRental, nameContent, nameProduct } from './describeRental';
import { ProductSummary, SummaryLine } from './ProductSummary';
import type { PurchaseState, PurchaseSubject, TitlePurchase } from './TitlePurchase';

/** What is bought, for how much, and the provider's form. */
export function PayStep({ purchase, state }: { readonly purchase: TitlePurchase; readonly state: PurchaseState }) {
  const { t } = useTranslation();
  const { product, price, methodId } = state;
  const task = useMemo(
    () => price && purchase.createTask(price, (orderId) => getReturnUrl(purchase.subject, orderId)),
    [purchase, price],
  );
  if (!product || !task || !methodId) return null;
  const name = nameProduct(product, purchase.subject);
  const sum = formatCurrency(task.amount.amount, task.amount.currency);
  const rental = describeRental(t, product);
  const content = nameContent(t, product, purchase.subject);
  return (
    <PaymentPopup
      methodId={methodId}
      task={task}
      title={name}
      subtitle={sum}
      confirmLabel={describePress(t, product, task.amount)}
      cancelLabel={t('common.cancel')}
      actions={isPhone ? popupReversedActions : popupDefaultActions}
      leavesFocus
      description={
        isBigScreen ? (
          <ProductSummary name={name} price={sum} content={content} description={product.description} rental={rental} />
        ) : (
          // Below a high form, how long it is for would be out of sight on a small phone.
          <PopupHeading title={name} subtitle={[content, rental].filter(Boolean).join('\n')} />
        )
      }
      below={
        <>
          {isBigScreen && <SummaryLine />}
          <PurchaseTerms />
        </>
      }
      onCancel={purchase.close}
    />
  );
}

/** Its details take up what the bank has said. */
function getReturnUrl({ media }: PurchaseSubject, order: string): string {
  const [id, vendor, orderId] = [media.id, media.vendor, order].map(encodeURIComponent);
  return getPaymentReturnUrl({ id, type: media.getType(), vendor, orderId }, ExternalRoute.Asset);
}
