import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { AdyenResponseError, CodeExpiredError } from '../../model/commerce/gateways/adyenErrors';
import { isRefusal } from '../../model/commerce/gateways/refusals';
import { StripeError } from '../../model/commerce/gateways/StripeError';
import { PaymentError } from '../../model/commerce/PaymentError';
import type { Translate } from '../i18n';
import {
  describeRefusal,
  getResumedChangePaymentMethodErrorMessage,
  getStripeErrorMessage,
  getTransactionErrorMessage,
} from './paymentErrors';
import { getVoucherApplicationErrorMessage, isVoucherRefusal } from './vouchers';

export interface PurchaseErrorTexts {
  readonly title?: string;
  readonly message: string;
  /** For the operator's support. */
  readonly code?: string;
}

/** Why something was not bought. What the payment provider has said comes first. */
export function describePurchaseError(t: Translate, error: unknown, isPPV = false): PurchaseErrorTexts {
  if (error instanceof PaymentError && error.underlyingError) {
    return describePurchaseError(t, error.underlyingError, isPPV);
  }
  const cause = error instanceof MWError ? error.underlyingError : error;
  if (cause instanceof StripeError) {
    const title = t(isRefusal(cause) ? 'payments.dialog.error.noAuthorization' : 'payments.error.generic');
    return { title, message: getStripeErrorMessage(t, cause) };
  }
  if (error instanceof AdyenResponseError) {
    const isOver = error instanceof CodeExpiredError;
    const title = t(isOver ? 'payments.error.generic' : 'payments.dialog.error.noAuthorization');
    return { title, message: getResumedChangePaymentMethodErrorMessage(error, t) };
  }
  const mwError = MWError.fromUnknown(error);
  if (isVoucherRefusal(mwError)) {
    return { title: t('payments.error.generic'), message: getVoucherApplicationErrorMessage(mwError, t) };
  }
  const code = t('common.errorCode', { errorCode: mwError.type });
  switch (mwError.type) {
    case MWErrorType.PurchaseAlreadyAcquired:
      return { message: t(`payments.error.alreadyAcquired${isPPV ? 'PPV' : 'Movie'}`) };
    case MWErrorType.ActionAborted:
    case MWErrorType.PaymentReturnNotStored:
      return { message: describeRefusal(mwError, t) };
    case MWErrorType.HttpConflict:
      return { title: t('payments.error.generic'), message: t('payments.error.offerChanged') };
    case MWErrorType.NotSupported:
      return { title: t('common.error'), message: t('payments.error.paymentMethodNotAvailable') };
    case MWErrorType.TransactionLocationForbidden:
    case MWErrorType.TransactionVPNForbidden:
      return { title: t('payments.dialog.error.noAuthorization'), message: getTransactionErrorMessage(t, mwError) };
    case MWErrorType.TransactionNotFinalized:
      return { message: t('payments.dialog.inProgress') };
    case MWErrorType.TransactionFailed:
      return { title: t('payments.error.generic'), message: t('payments.dialog.error.notAvailable') };
    case MWErrorType.OrderNotFound:
    case MWErrorType.OrderInvalidState:
      return { title: t('payments.error.unexpected.title'), message: t('payments.error.unexpected.message'), code };
    case MWErrorType.NetworkNoConnection:
      return { title: t('payments.error.network.title'), message: t('payments.error.network.message') };
    case MWErrorType.PurchaseExpenditureLimitReached:
      return {
        title: t('payments.error.expenditureLimit.title'),
        message: t('payments.error.expenditureLimit.message'),
      };
    default:
      return { title: t('payments.error.generic'), message: t('payments.error.genericMessage'), code };
  }
}
