import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import * as subscriptions from '../requests/subscriptions';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { userSubscriptionsFromJson } from './mappers/UserSubscriptionMapper';

export async function getUserSubscriptions({ vrx8Requester }: Vrx8CatalogAdapter): Promise<UserSubscriptionObject[]> {
  return userSubscriptionsFromJson(await vrx8Requester.sendRequest(subscriptions.getUserSubscriptions()));
}
