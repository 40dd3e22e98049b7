import { isErrorOfType, MWError, MWOrderError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { assertMWError, errorMessage, isForbidden, retype } from '../../core/retype';
import { Vrx8ErrorCode } from '../protocol/errorCodes';
import { Vrx8TicketRefusal } from '../protocol/vocabulary';

const TRANSACTION_REFUSALS = new Map<unknown, MWErrorType>([
  [Vrx8TicketRefusal.LocationNotAllowed, MWErrorType.TransactionLocationForbidden],
  [Vrx8TicketRefusal.AnonymousProxyNotAllowed, MWErrorType.TransactionVPNForbidden],
]);

export function getTransactionErrorType(error: unknown): MWErrorType {
  if (!isForbidden(error)) return MWError.fromUnknown(error).type;
  return TRANSACTION_REFUSALS.get(error.code) ?? MWErrorType.TransactionFailed;
}

export function handleTransactionError(error: unknown): never {
  throw retype(error, getTransactionErrorType(error));
}

export function handleCreateOrderError(error: unknown): never {
  const { OrderForAlreadyPurchasedSubscription } = Vrx8ErrorCode;
  if (isErrorOfType(error, MWErrorType.BOBadResponse) && error.code === OrderForAlreadyPurchasedSubscription) {
    throw retype(error, MWErrorType.SubscriptionAlreadyPurchased);
  }
  throw new MWOrderError(getTransactionErrorType(error), errorMessage(error)).setUnderlyingError(error);
}

export function handleProcessOrderError(error: unknown): never {
  assertMWError(error);
  if (error.type === MWErrorType.HttpBadRequest) throw retype(error, MWErrorType.OrderInvalidState);
  throw error.type === MWErrorType.HttpNotFound ? retype(error, MWErrorType.OrderNotFound) : error;
}

export const handleOrderCancelResponse = handleProcessOrderError;
