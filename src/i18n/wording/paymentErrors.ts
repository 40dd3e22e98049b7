import type { MWError } from '../../core/errors';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { AdyenResponseError, AdyenValidationError, CodeExpiredError } from '../../model/commerce/gateways/adyenErrors';
import { AdyenErrorCode, AdyenRefusalReasonCode } from '../../model/commerce/gateways/adyenTypes';
import { StripeError } from '../../model/commerce/gateways/StripeError';
import { StripeErrorCode, StripeErrorType } from '../../model/commerce/gateways/stripeTypes';
import type { Translate } from '../i18n';
import { hasText } from '../i18n';

export function getAdyenValidationErrorMessage(error: AdyenValidationError, translate: Translate): string {
  switch (error.errorCode) {
    case AdyenErrorCode.InvalidBillingAddress:
      return translate('payments.error.adyen.invalidBillingAddress');
    case AdyenErrorCode.InvalidSocialSecurityNumber:
      return translate('payments.error.adyen.invalidSocialSecurityNumber');
    default:
      return translate('payments.error.adyen.generic.message');
  }
}

/** For a change of card that has failed after the viewer came back from the bank's page. */
export function getResumedChangePaymentMethodErrorMessage(error: unknown, translate: Translate): string {
  if (error instanceof CodeExpiredError) return translate('externalLogin.qrLogin.qrCodeExpired');
  switch (error instanceof AdyenResponseError ? error.adyenResponse.refusalReasonCode : undefined) {
    case AdyenRefusalReasonCode.CVCDeclined:
      return translate('payments.error.adyen.cvcDeclined');
    case AdyenRefusalReasonCode.ThreeDNotAuthenticated:
      return translate('payments.error.adyen.threeDNotAuthenticated');
    default:
      return translate('payments.error.adyen.generic.message');
  }
}

/** What a provider's form says where `isRefusal` holds, or where a part of it can't be drawn. */
export function describeRefusal(refusal: unknown, translate: Translate): string {
  if (refusal instanceof StripeError) return getStripeErrorMessage(translate, refusal);
  if (refusal instanceof AdyenValidationError) return getAdyenValidationErrorMessage(refusal, translate);
  if (isErrorOfType(refusal, MWErrorType.ActionAborted)) return translate('payments.error.alreadyPaying');
  if (isErrorOfType(refusal, MWErrorType.PaymentReturnNotStored)) return translate('payments.error.noWayBack');
  if (isErrorOfType(refusal, MWErrorType.NetworkRequestFailed)) {
    return translate('payments.error.type.api_connection_error');
  }
  return getResumedChangePaymentMethodErrorMessage(refusal, translate);
}

/** The operator may word more of the provider's codes than this build does. */
export function getStripeErrorMessage(translate: Translate, error: StripeError): string {
  const { type, code, declineCode, message } = error;
  if (type === StripeErrorType.ApiConnectionError || type === StripeErrorType.ApiError) {
    return translate(`payments.error.type.${type}`);
  }
  if (!code) return describeOther(translate, error);
  const key =
    code === StripeErrorCode.CardDeclined
      ? `payments.error.decline_code.${declineCode}`
      : `payments.error.code.${code}`;
  if (hasText(key)) return translate(key);
  // Nobody has paid yet: the provider says in the viewer's language what is still wrong with a card.
  return type === StripeErrorType.ValidationError ? message : translate('payments.dialog.error.notAvailable');
}

export function getTransactionErrorMessage(translate: Translate, error: MWError): string {
  switch (error.type) {
    case MWErrorType.TransactionLocationForbidden:
      return translate('payments.error.transaction.locationForbidden');
    case MWErrorType.TransactionVPNForbidden:
      return translate('payments.error.transaction.vpnForbidden');
    default:
      return describeOther(translate, error);
  }
}

function describeOther(translate: Translate, { code = '', type, message }: StripeError | MWError): string {
  return translate('payments.error.other', { code, type, message });
}
