import { useTranslation } from '../../../../i18n/useTranslation';
import { PaymentMethodType } from '../../../../model/commerce/paymentTypes';
import type { UserSubscriptionObject } from '../../../../model/commerce/UserSubscriptionObject';
import { cancelWaitingSubscription } from '../../../../services/subscriptions/cancellation';
import { ActionDialog } from '../ActionDialog';

interface Props {
  readonly held: UserSubscriptionObject;
  /** False: the viewer has turned back. Otherwise it is to be read anew: its money may have come meanwhile. */
  readonly onEnd: (hasTried: boolean) => void;
}

/** Gives up a purchase that waits for its money. */
export function CancelWaiting({ held, onEnd }: Props) {
  const { t } = useTranslation();
  return (
    <ActionDialog
      title={t('subscription.cancelSubscription.confirmCancelSubscription')}
      message={t(`subscription.cancelSubscription.confirmCancelPendingSubscription${nameWait(held)}`)}
      positiveLabel={t('subscription.cancelSubscription.cancelSubscription')}
      run={async () => {
        const isTooLate = (await cancelWaitingSubscription(held)) === 'activated';
        return isTooLate ? t('registration.cancelSubscription.cancelSubscriptionAlreadyActiveNotPossible') : undefined;
      }}
      failure={t('common.unexpectedError')}
      onEnd={onEnd}
    />
  );
}

function nameWait({ paymentInfo }: UserSubscriptionObject): 'BankSlip' | 'Oxxo' | 'Checkout' {
  switch (paymentInfo?.customerPaymentMethodType) {
    case PaymentMethodType.BoletoBancario:
      return 'BankSlip';
    case PaymentMethodType.Oxxo:
      return 'Oxxo';
    default:
      return 'Checkout';
  }
}
