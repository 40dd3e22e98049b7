import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { useTranslation } from '../../../i18n/useTranslation';
import { describePurchaseError } from '../../../i18n/wording/purchaseErrors';
import { isRefusal } from '../../../model/commerce/gateways/refusals';
import { StripeError } from '../../../model/commerce/gateways/StripeError';
import { PaymentError } from '../../../model/commerce/PaymentError';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isEvent } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen } from '../../../platform/flags';
import { IconType } from '../../../ui/kit/icon/IconType';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

interface Props {
  readonly media: MediaObject;
  readonly error: unknown;
  /** Absent where it has failed before a way to pay was found. */
  readonly methodId?: PaymentMethodId;
  readonly onRetry: () => void;
  readonly onClose: () => void;
}

/** Why nothing was bought. */
export function FailedPurchase({ media, error, methodId, onRetry, onClose }: Props) {
  const { t } = useTranslation();
  const { code, ...texts } = describePurchaseError(t, error, isEvent(media) && media.isPPV);
  const isByCard = methodId !== undefined && methodId !== PaymentMethodId.Billing;
  return (
    <MessagePopup
      visible
      {...texts}
      icon={isByCard ? IconType.ErrorEntitlement : findIcon(error)}
      error={error}
      subtitle={code}
      reverseActions
      positiveLabel={t('payments.retry')}
      negativeLabel={t(isByCard && isBigScreen ? 'common.close' : 'common.ok')}
      onPositive={isBigScreen && isWorthAnotherTry(error) ? onRetry : undefined}
      onNegative={onClose}
      onModalClose={onClose}
    />
  );
}

function findIcon(error: unknown): IconType | undefined {
  if (isErrorOfType(error, MWErrorType.NetworkNoConnection)) return IconType.ErrorInternetConnection;
  if (isErrorOfType(error, MWErrorType.PurchaseExpenditureLimitReached)) return IconType.ErrorEntitlement;
  return undefined;
}

/** The provider was out of reach, and has taken nothing. */
function isWorthAnotherTry(error: unknown): boolean {
  const cause = error instanceof PaymentError ? error.underlyingError : error;
  return cause instanceof StripeError && !isRefusal(cause);
}
