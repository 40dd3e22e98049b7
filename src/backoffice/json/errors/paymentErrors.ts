import type { MWError } from '../../../core/errors';
import { ValidationError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf, textOf } from '../../../core/lenient';
import { isRecord } from '../../../core/wire';
import { AdyenResponseError, AdyenValidationError } from '../../../model/commerce/gateways/adyenErrors';
import { AdyenErrorCode } from '../../../model/commerce/gateways/adyenTypes';
import { assertMWError, isForbidden, retype } from '../../core/retype';
import {
  RemovePaymentMethodsErrors,
  SubscriptionChangeErrors,
  VoucherApplyErrors,
  Vrx8ErrorCode,
} from '../protocol/errorCodes';

const PLAN_CHANGE_REFUSALS = new Map<unknown, MWErrorType>([
  [SubscriptionChangeErrors.UpgradeError, MWErrorType.SubscriptionUpgrade],
  [SubscriptionChangeErrors.TimeoutError, MWErrorType.SubscriptionTimeout],
  [SubscriptionChangeErrors.GeneralBadRequestError, MWErrorType.SubscriptionBadRequest],
]);

const VOUCHER_REFUSALS = new Map<unknown, MWErrorType>([
  [VoucherApplyErrors.VoucherAlreadyRedeemed, MWErrorType.VoucherAlreadyRedeemed],
  [VoucherApplyErrors.VoucherBanned, MWErrorType.VoucherBanned],
  [VoucherApplyErrors.VoucherCanceled, MWErrorType.VoucherCanceled],
  [VoucherApplyErrors.VoucherNotApplicableForProduct, MWErrorType.VoucherNotApplicableForProduct],
  [VoucherApplyErrors.VoucherWrongCurrency, MWErrorType.VoucherWrongCurrency],
  [VoucherApplyErrors.VoucherWrongPaymentMethod, MWErrorType.VoucherWrongPaymentMethod],
  [VoucherApplyErrors.VoucherAssignedToDifferentAccount, MWErrorType.VoucherAssignedToDifferentAccount],
  [VoucherApplyErrors.VoucherNotActive, MWErrorType.VoucherNotActive],
  [VoucherApplyErrors.VoucherCampaignNotActive, MWErrorType.VoucherCampaignNotActive],
  [VoucherApplyErrors.VoucherNotAvailable, MWErrorType.VoucherNotAvailable],
  [VoucherApplyErrors.VoucherNotFound, MWErrorType.VoucherNotFound],
]);

export function handleAddCustomerPaymentMethodError(error: unknown): never {
  assertMWError(error);
  if (error.type === MWErrorType.BOBadResponse && error.code === Vrx8ErrorCode.AdyenException) {
    const { adyenResponse } = fieldsOf(error.extra);
    if (isRecord(adyenResponse)) throw new AdyenResponseError(error.message, adyenResponse);
    throw retype(error, MWErrorType.UnknownError, "Error doesn't contain Adyen response");
  }
  throw error instanceof AdyenResponseError ? error : retype(error, MWErrorType.UnknownError);
}

/** Answers the error, since a removal tells the outcome of each method in its result. */
export function handleRemovePaymentMethodsError(error: unknown): MWError {
  assertMWError(error);
  const isInUse = error.code === RemovePaymentMethodsErrors.ActiveSubscription;
  return retype(error, isInUse ? MWErrorType.PaymentMethodAssociatedWithSubscription : MWErrorType.UnknownError);
}

export function handleStartSubscriptionError(error: unknown): never {
  assertMWError(error);
  for (const entry of error instanceof ValidationError ? error.errors : []) {
    const { errorCode, message } = fieldsOf(fieldsOf(entry).adyenError);
    const known = Object.values(AdyenErrorCode).find((code) => code === errorCode);
    if (known) throw new AdyenValidationError(textOf(message) || 'Adyen validation error', known);
  }
  const voucherRefusal = VOUCHER_REFUSALS.get(error.code);
  throw voucherRefusal ? retype(error, voucherRefusal) : error;
}

export function handleUpdateSubscriptionError(error: unknown): never {
  assertMWError(error);
  if (error.type === MWErrorType.HttpNotFound || error.type === MWErrorType.HttpForbidden) throw error;
  if (error.type !== MWErrorType.HttpBadRequest) throw retype(error, MWErrorType.UnknownError);
  throw retype(error, PLAN_CHANGE_REFUSALS.get(error.code) ?? MWErrorType.UnknownError, '');
}

export function handleVoucherErrors(error: unknown): never {
  assertMWError(error);
  throw retype(error, VOUCHER_REFUSALS.get(error.code) ?? MWErrorType.UnknownError);
}

export function handleLinkExternalSubscription(error: unknown): never {
  throw isForbidden(error) ? retype(error, MWErrorType.ExternalSubscriptionAlreadyLinked) : error;
}
