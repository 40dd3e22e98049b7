import type { WireRecord } from '../../../../core/wire';
import { UserSubscriptionStatus } from '../../../../model/commerce/subscriptionTypes';

export function userSubscriptionStatusFromJson(wire: WireRecord): UserSubscriptionStatus {
  const status = Object.values(UserSubscriptionStatus).find((known) => known === wire.fields.status);
  if (!status) throw wire.error('status', 'expected a known one');
  return status;
}
