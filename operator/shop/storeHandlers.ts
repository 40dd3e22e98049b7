/*
 * Links purchases made in an app store to the customer's household. The part of the token before
 * its first slash picks the plan, and the shop's record of tokens tells whose purchase it is. The
 * first report of a token creates a delivered order and a held subscription; a later one by the
 * same household answers with that same subscription. Amazon and Apple purchases are refused as
 * not found.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { orNotFound, Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText } from '../server/request';
import { PLANS } from './plans';
import type { PlanProduct } from './products';
import { heldJson } from './subscriptionHandlers';

/** No other store knows this operator. */
const NOT_LINKED = () => {
  throw new Refusal(HttpStatus.NotFound, 'No such purchase');
};

export const storeHandlers = {
  getExternalSubscriptionIds: ({ shop }) => PLANS.flatMap((plan) => shop.findStoreId(plan) ?? []),

  /** The store would say what the token stands for. The pretended one has put that into it. */
  linkGooglePlaySubscription(call) {
    const token = requireText(jsonBodyOf(call.request).purchaseToken, 'purchaseToken');
    const plan = PLANS.find((candidate) => call.shop.findStoreId(candidate) === token.split('/')[0]);
    return link(call, token, orNotFound(plan, 'plan in the store'));
  },

  linkAmazonSubscription: NOT_LINKED,
  linkAppleStoreSubscription: NOT_LINKED,
} satisfies Partial<BackOfficeHandlers>;

/** Once for each purchase, and to one account only. */
function link(call: Call, token: string, product: PlanProduct): object {
  const { household, shop, nowMs } = call;
  // A token seen for the first time counts as this household's own and so passes the check below.
  const owner = shop.storePurchases.get(token) ?? household;
  if (owner !== household) throw new Refusal(HttpStatus.Forbidden, 'It belongs to another account');
  shop.storePurchases.set(token, household);
  const known = household.subscriptions.find(({ storeToken }) => storeToken === token);
  if (known) return heldJson(known, call);
  const { amount, currency } = orNotFound(product.prices[0], 'price');
  const order = { product, paymentMethodId: 'googleplay', amount, currency, createdMs: nowMs };
  const held = household.subscribe(order, 'DELIVERED');
  // The search above goes by this field, so without it a repeated report would subscribe the
  // household twice.
  held.storeToken = token;
  return heldJson(held, call);
}
