import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { AdyenPaymentConfirmationRequiredError } from '../../model/commerce/gateways/adyenErrors';
import { isRefusal } from '../../model/commerce/gateways/refusals';
import { PaymentError } from '../../model/commerce/PaymentError';
import { InvalidVoucherCodeError } from '../../model/commerce/vouchers/InvalidVoucherCodeError';

export type PaymentVerdict =
  /** Nothing was taken, and nothing was given. */
  | 'refused'
  /** It may have happened: the back office is asked before the viewer is told anything. */
  | 'unknown'
  /** It is paid for, or theirs, already. */
  | 'done';

const DONE: readonly MWErrorType[] = [
  MWErrorType.PurchaseAlreadyAcquired,
  MWErrorType.SubscriptionAlreadyPurchased,
  // Only the channels of what was bought are missing.
  MWErrorType.RefreshChannelListFailed,
];

const REFUSED: readonly MWErrorType[] = [
  MWErrorType.TransactionFailed,
  MWErrorType.OrderInvalidState,
  MWErrorType.OrderNotFound,
  MWErrorType.PurchaseExpenditureLimitReached,
  MWErrorType.HttpBadRequest,
  MWErrorType.HttpForbidden,
  MWErrorType.HttpNotFound,
  MWErrorType.HttpConflict,
  MWErrorType.HttpUnprocessableEntity,
  MWErrorType.ValidationError,
  // Nobody was even asked.
  MWErrorType.NotSupported,
  MWErrorType.InvalidParameter,
  MWErrorType.ImproperConfiguration,
];

/**
 * What the failure of a payment, an order or a voucher says about it. A browser sends a request whose answer was lost
 * again by itself, and then the second one is refused: whoever can look what the account has does so after a refusal
 * too.
 */
export function judgeFailure(error: unknown): PaymentVerdict {
  // The bank still wants the viewer's word.
  if (error instanceof AdyenPaymentConfirmationRequiredError) return 'unknown';
  if (isRefusal(error) || error instanceof InvalidVoucherCodeError) return 'refused';
  if (!(error instanceof MWError)) return 'unknown';
  if (DONE.includes(error.type) || error.code === 'PaymentAlreadyFinished') return 'done';
  if (REFUSED.includes(error.type)) return 'refused';
  if (error.type === MWErrorType.TransactionNotFinalized) return 'unknown';
  if (error.underlyingError !== undefined) return judgeFailure(error.underlyingError);
  // Of a status without a reason, and of an answer that can't be read, nobody knows what it means.
  const isVerdict = error instanceof PaymentError || (error.type === MWErrorType.BOBadResponse && error.code);
  return isVerdict ? 'refused' : 'unknown';
}
