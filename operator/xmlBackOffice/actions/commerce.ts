/*
 * Sells products to a household and ends its packages. Both actions look for an order of the
 * product first: a purchase must find none, an unsubscription must find one that isn't ending yet.
 */
import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { PENDING_UNSUBSCRIPTION, QuorinInternalError } from '../../../src/backoffice/xml/protocol/errorCodes';
import { DAY_MS } from '../../catalogue/time';
import { Refusal } from '../../server/jsonReply';
import { SPENDING_LIMIT } from '../../shop/products';
import { findOrder, offersOf } from '../schema/products';
import type { Actions } from './action';
import { textIn, toEach } from './action';

/**
 * A month is 30 days here, whatever the calendar says.
 */
const BILLING_PERIOD_MS = 30 * DAY_MS;

/** All on the bill of the household. */
export const commerceActions = {
  'Product.Purchase': toEach('Product', (product, args, inquiry) => {
    const { household, shop, nowMs } = inquiry;
    const offer = offersOf(product).find(({ id }) => id === textIn(args, 'OfferId'));
    if (!offer || product.isWithdrawn || !shop.sellsOnTheBill) {
      throw new Refusal(HttpStatus.BadRequest, 'It is not for sale in this way');
    }
    if (findOrder(product, inquiry)) {
      const reason = QuorinInternalError.EInvalidEntitlementState;
      throw new Refusal(HttpStatus.Conflict, 'The household has it already', reason);
    }
    // An offer that costs exactly the limit can still be bought.
    if (offer.price.amount > SPENDING_LIMIT) {
      const reason = QuorinInternalError.ECustomerExpenditureExceeded;
      throw new Refusal(HttpStatus.Forbidden, 'More than one order may cost', reason);
    }
    household.buyOnTheBill(product, offer.price, nowMs);
  }),

  /** It stays until the end of the month that is paid. */
  'Product.Unsubscribe': toEach('Product', (product, _args, inquiry) => {
    const order = findOrder(product, inquiry);
    const { nowMs } = inquiry;
    const reason = QuorinInternalError.EEntitlementUnsubscriptionNotAllowed;
    // Having channels is what makes a product a package, so a rented film can't be given up.
    if (!order || !product.channelIds)
      throw new Refusal(HttpStatus.Forbidden, 'Not a package of the household', reason);
    if (order.isBeingSettled(nowMs)) throw new Refusal(HttpStatus.Conflict, PENDING_UNSUBSCRIPTION, reason);
    const startMs = order.getStateStartMs(nowMs);
    // The period that is running counts in full. After 31 days, 31 / 30 rounds down to 1, plus 1
    // makes 2, so the order ends 60 days after its start. At exactly 30 days a new period has
    // begun, which gives 60 as well.
    const periodCount = Math.floor((nowMs - startMs) / BILLING_PERIOD_MS) + 1;
    order.moveTo('CANCELED', startMs + periodCount * BILLING_PERIOD_MS);
  }),
} satisfies Actions;
