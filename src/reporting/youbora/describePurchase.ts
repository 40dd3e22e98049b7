/*
 * Describes each step of a purchase as a Youbora event. Product, kind of purchase, genre and price
 * are the same for all three steps; the step decides the name of the event and what is added about
 * the outcome.
 */
import type { UIReports } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { findMetadata } from '../../model/media/mediaDescription';
import { ProductType } from '../../model/media/mediaTypes';
import type { Product } from '../../model/media/Product';
import type { YouboraEvent } from './youboraEvents';
import { YouboraEventName, YouboraEventType } from './youboraEvents';

type PurchaseEvent = UIEvent.PurchaseStarted | UIEvent.PurchaseFinished | UIEvent.PurchaseFailed;

/** One that fails is told twice: how it has ended, and why. */
export function describePurchase(
  name: PurchaseEvent,
  { product, media, price, error }: UIReports[PurchaseEvent][0],
): YouboraEvent {
  const genre = findMetadata(media)?.genres[0]?.name;
  // A missing or empty genre leaves the parameter out altogether.
  const purchase = { productId: product.id, purchaseType: findPurchaseType(product), ...(genre && { genre }) };
  const values = { price };
  switch (name) {
    case UIEvent.PurchaseStarted:
      return {
        name: YouboraEventName.PurchaseTry,
        params: { ...purchase, type: YouboraEventType.UserAction },
        values,
      };
    case UIEvent.PurchaseFinished: {
      const resultCode = findResultCode(error);
      // The error alone decides between success and failure, as a finished purchase may carry one.
      // A wrong PIN gives 'Failure' with 'WRONG_PIN'; an error without a code of its own gives
      // 'Failure' and no `resultCode`.
      const result = { result: error ? 'Failure' : 'Success', ...(resultCode && { resultCode }) };
      return {
        name: YouboraEventName.PurchaseResult,
        params: { ...purchase, type: YouboraEventType.UserActionResult, ...result },
        values,
      };
    }
    case UIEvent.PurchaseFailed: {
      // Just the timeout is told apart. Any other error, and a missing one too, is told as
      // 'HTTP_ERROR_500'.
      const code = isErrorOfType(error, MWErrorType.HttpTimeout) ? 'TIMEOUT' : 'HTTP_ERROR_500';
      return {
        name: YouboraEventName.ErrorPurchaseBackend,
        params: { ...purchase, type: YouboraEventType.BackendError, code },
        values,
      };
    }
  }
}

function findPurchaseType({ isPPV, type }: Product): string {
  // Goes first because a pay-per-view product can have the type Subscription as well.
  if (isPPV) return 'PPV';
  return type === ProductType.Subscription ? 'Subscription' : 'Content';
}

/**
 * Undefined means that the purchase failed for a reason without a code here, not that it
 * succeeded.
 */
function findResultCode(error: unknown): string | undefined {
  if (!error) return 'OK';
  if (isErrorOfType(error, MWErrorType.PurchaseExpenditureLimitReached)) return 'CREDIT_LIMIT';
  return isErrorOfType(error, MWErrorType.IncorrectPin) ? 'WRONG_PIN' : undefined;
}
