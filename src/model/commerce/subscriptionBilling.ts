import { addSeconds } from '../../core/dates';
import { durationToSeconds } from '../../core/duration';
import type { UserSubscriptionPaymentDetails } from './subscriptionPayments';
import { SubscriptionStatus, UserSubscriptionStatus } from './subscriptionTypes';
import type { UserSubscriptionObject } from './UserSubscriptionObject';
import { isActiveStatus } from './UserSubscriptionObject';

export function isUserSubscriptionPaymentDetails(record: object): record is UserSubscriptionPaymentDetails {
  return 'customerPaymentMethod' in record;
}

/** The back office takes no money for these, so it knows of no payment. */
export function isUserSubscriptionWithoutPaymentInfo(subscription: UserSubscriptionObject): boolean {
  return subscription.isExternal() || subscription.isFree() || subscription.isGift();
}

/** By the period's fixed length, not by the calendar: a month has 30 days. */
export function getBillingPeriodEndTime(start: Date | number, billingPeriod: string): Date {
  return addSeconds(new Date(start), durationToSeconds(billingPeriod));
}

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
