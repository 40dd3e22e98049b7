import { useEffect, useState, useSyncExternalStore } from 'react';
import { DAY_MS } from '../../../core/time';
import type { Translate } from '../../../i18n/i18n';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatCurrency } from '../../../i18n/wording/prices';
import { describePurchaseError } from '../../../i18n/wording/purchaseErrors';
import { isRefusal } from '../../../model/commerce/gateways/refusals';
import { StripeError } from '../../../model/commerce/gateways/StripeError';
import { PaymentError } from '../../../model/commerce/PaymentError';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isEvent } from '../../../model/media/guards';
import { getMediaName } from '../../../model/media/mediaDescription';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { HowToBuy } from '../../payment/HowToBuy';
import { PurchasePinAuthenticationModal } from '../../payment/PurchasePinAuthenticationModal';
import { requestOwner } from '../../profiles/parental/pinRequest';
import { UnlockModal } from '../../profiles/parental/UnlockModal';
import { ChooseProduct } from './ChooseProduct';
import { describePress, describeRental } from './describeRental';
import { PayStep } from './PayStep';
import type { PurchaseState, PurchaseSubject } from './TitlePurchase';
import { TitlePurchase } from './TitlePurchase';

interface Props {
  readonly subject: PurchaseSubject;
  readonly onEnd: (isBought: boolean) => void;
}

/** Shows how far a purchase is, and hands on what the viewer decides. */
export function PurchaseDialog({ subject, onEnd }: Props) {
  const { t } = useTranslation();
  const end = useFunction(onEnd);
  const [purchase] = useState(() => new TitlePurchase(subject, end));
  const state = useSyncExternalStore(purchase.subscribe, purchase.getState);
  useEffect(() => {
    void purchase.start();
  }, [purchase]);

  const { step, product, price } = state;
  const { close } = purchase;
  const watch = () => {
    close();
    subject.watch?.();
  };
  switch (step) {
    case 'checking':
    case 'charging':
      return <FullscreenActivityIndicator visible onClose={close} />;
    case 'choosing':
      return <ChooseProduct purchase={purchase} state={state} />;
    case 'locked':
      return (
        <UnlockModal
          {...requestOwner()}
          message={price && `${product?.name || getMediaName(subject.media)}\n${describePress(t, product, price)}`}
          onClose={purchase.goBack}
          onSuccess={purchase.unlock}
        />
      );
    case 'paying':
    case 'sent':
    case 'awaited':
      return <PayStep purchase={purchase} state={state} />;
    case 'confirming':
      return (
        <MessagePopup
          visible
          // Not every back office has a name for the product.
          title={product?.name || getMediaName(subject.media)}
          subtitle={product && [describeRental(t, product), product.description].filter(Boolean).join('\n')}
          message={
            price?.amount
              ? t('payments.dialog.addFee', { price: formatCurrency(price.amount, price.currency) })
              : t('payments.dialog.free')
          }
          reverseActions
          positiveLabel={price && describePress(t, product, price)}
          negativeLabel={t(state.products.length > 1 ? 'common.back' : 'common.cancel')}
          onPositive={purchase.confirm}
          onNegative={purchase.goBack}
          onModalClose={purchase.goBack}
        />
      );
    case 'authorising':
      return (
        <PurchasePinAuthenticationModal
          onClose={close}
          onSuccess={purchase.charge}
          onFailure={purchase.reportFailure}
        />
      );
    case 'explaining':
      return <HowToBuy onClose={close} />;
    case 'settling':
      return <InfoPopup visible message={t('payments.dialog.inProgress')} onClose={close} />;
    case 'leftOpen': {
      const texts = 'payments.orderDetails.cancelError';
      return <InfoPopup visible title={t(`${texts}Title`)} message={t(`${texts}GenericMessage`)} onClose={close} />;
    }
    case 'bought':
      return (
        <MessagePopup
          visible
          message={confirm(t, state, subject)}
          reverseActions
          focusPositiveAction
          positiveLabel={t('common.watch')}
          negativeLabel={t('common.close')}
          onPositive={state.canWatch && subject.watch ? watch : undefined}
          onClose={close}
        />
      );
    case 'failed': {
      const { code, ...texts } = describePurchaseError(t, state.error, isEvent(subject.media) && subject.media.isPPV);
      return (
        <MessagePopup
          visible
          {...texts}
          error={state.error}
          subtitle={code}
          reverseActions
          positiveLabel={t('payments.retry')}
          negativeLabel={t('common.close')}
          onPositive={isWorthAnotherTry(state.error) ? purchase.goOn : undefined}
          onNegative={close}
          onModalClose={close}
        />
      );
    }
  }
}

function confirm(t: Translate, { methodId, product, canWatch }: PurchaseState, { media }: PurchaseSubject): string {
  if (methodId === PaymentMethodId.Billing) {
    // A match may be yet to come.
    return t(`payments.dialog.${canWatch ? 'accessAcquired' : 'purchased'}`, { name: getMediaName(media) });
  }
  const name = product?.name || getMediaName(media);
  if (!product?.isAvailableToRent && !product?.duration) return t('payments.dialog.purchased', { name });
  const { duration } = product;
  const rented = t('payments.dialog.rented', { name });
  if (!duration) return rented;
  const days = Math.floor(duration / DAY_MS);
  return days > 0
    ? `${rented} ${t('payments.dialog.forPeriod')} ${t('payments.dialog.day', { count: days })}`
    : `${rented}. ${describeRental(t, product)}`;
}

/** The provider was out of reach, and has taken nothing. */
function isWorthAnotherTry(error: unknown): boolean {
  const cause = error instanceof PaymentError ? error.underlyingError : error;
  return cause instanceof StripeError && !isRefusal(cause);
}
