import { MWError, notSupported } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { OfferObject } from '../../model/commerce/OfferObject';
import type { ProductObject } from '../../model/commerce/ProductObject';
import { mapPaymentMethodIdToPaymentMethodType } from '../../model/commerce/paymentMappings';
import { PaymentMethodType } from '../../model/commerce/paymentTypes';
import { mapUserSubscriptionStatusToSubscriptionStatus } from '../../model/commerce/subscriptionBilling';
import type { SubscriptionStartPayment } from '../../model/commerce/subscriptionPayments';
import { SubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import type { ExternalSubscriptions } from './ExternalSubscriptions';

/** In the store's own dialog. Rejects with an `IAPError` where that sells nothing, also when the viewer turns back. */
export async function buyInStore(
  { id, externalId }: ProductObject,
  { id: offerId }: OfferObject,
): Promise<SubscriptionStartPayment> {
  if (!externalId) throw notSupported(`Buying product ${id} on this device`);
  return describe(await requireStore().requestSubscription({ productId: externalId, offerId }));
}

/** Takes over what the store's customer has bought before, perhaps on another device. */
export async function restoreFromStore(): Promise<SubscriptionStartPayment> {
  const held = await requireStore().restoreExternalSubscription();
  if (held) return describe(held);
  throw new MWError(MWErrorType.ExternalSubscriptionIsOutdated, 'The application store has nothing to restore');
}

function requireStore(): ExternalSubscriptions {
  const { external } = mw.subscriptions;
  if (!external) throw notSupported('An application store on this device');
  return external;
}

function describe({ id, status, order }: UserSubscriptionObject): SubscriptionStartPayment {
  return {
    userSubscriptionId: id,
    subscriptionStatus: mapUserSubscriptionStatusToSubscriptionStatus(status) ?? SubscriptionStatus.Error,
    customerPaymentMethodType:
      mapPaymentMethodIdToPaymentMethodType(order.paymentMethodId) ?? PaymentMethodType.GoogleStore,
  };
}
