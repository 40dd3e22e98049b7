import { Log } from '../../../core/log';
import type { TextKey } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { isCheckoutPaymentSystem, PaymentMethodType } from '../../../model/commerce/paymentTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import { isCancelUnpaidSubscriptionAllowed } from '../../../services/subscriptions/permissions';
import { withdrawOrder } from '../../../services/subscriptions/purchases';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

interface Props {
  readonly userSubscription: UserSubscriptionObject;
  readonly onCancelled: () => void;
  /** It has been paid in the meantime. */
  readonly onStarted: () => void;
  /** Nothing has changed. */
  readonly onTurnBack: () => void;
}

/** Takes back the order of a subscription that isn't paid yet, if the viewer is sure. */
export function CancelOrder({ userSubscription, onCancelled, onStarted, onTurnBack }: Props) {
  const { t } = useTranslation();
  const { callback, isLoading, isSuccess, error } = useAsyncCallback(async () => {
    try {
      if ((await withdrawOrder(userSubscription.id)) === 'cancelled') onCancelled();
    } catch (reason) {
      Log.error('CancelOrder', `Order ${userSubscription.orderId} could not be cancelled`, reason);
      throw reason;
    }
  });
  if (isLoading) return <FullscreenActivityIndicator visible />;
  if (error !== null) return <InfoPopup visible message={t('common.unexpectedError')} onClose={onTurnBack} />;
  if (isSuccess) {
    const message = t('registration.cancelSubscription.cancelSubscriptionAlreadyActiveNotPossible');
    return <InfoPopup visible message={message} onClose={onStarted} />;
  }
  return (
    <MessagePopup
      visible
      message={t(getCancelSubscriptionMessageKey(userSubscription))}
      positiveLabel={t('registration.subscriptionSummary.cancelOrder')}
      negativeLabel={t('common.back')}
      reverseActions
      onPositive={() => void callback()}
      onNegative={onTurnBack}
      onModalClose={onTurnBack}
    />
  );
}

/** Says what must not be paid any more. */
export function getCancelSubscriptionMessageKey(held: UserSubscriptionObject): TextKey {
  const { paymentInfo } = held;
  const key = 'subscription.cancelSubscription.confirmCancel';
  if (!paymentInfo || !isCancelUnpaidSubscriptionAllowed(held)) return `${key}Subscription`;
  switch (paymentInfo.customerPaymentMethodType) {
    case PaymentMethodType.BoletoBancario:
      return `${key}PendingSubscriptionBankSlip`;
    case PaymentMethodType.Oxxo:
      return `${key}PendingSubscriptionOxxo`;
    default:
      return isCheckoutPaymentSystem(paymentInfo.paymentSystem)
        ? `${key}PendingSubscriptionCheckout`
        : `${key}Subscription`;
  }
}
