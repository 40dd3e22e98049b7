import { SubscriptionStatus, UserSubscriptionStatus } from './subscriptionTypes';
import { isActiveStatus } from './UserSubscriptionObject';

export function mapUserSubscriptionStatusToSubscriptionStatus(
  status: UserSubscriptionStatus,
): SubscriptionStatus | undefined {
  switch (status) {
    case UserSubscriptionStatus.Cancelled:
      return SubscriptionStatus.Cancelled;
    case UserSubscriptionStatus.Suspended:
    case UserSubscriptionStatus.Paused:
      return SubscriptionStatus.Unpaid;
    default:
      return isActiveStatus(status) ? SubscriptionStatus.Started : undefined;
  }
}
