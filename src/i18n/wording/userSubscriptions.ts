import { getUserSubscriptionPaymentMethodType } from '../../model/commerce/paymentMappings';
import type { Money } from '../../model/commerce/paymentTypes';
import type { BillingPaymentInfo, SubscriptionFacts } from '../../model/commerce/subscriptionFacts';
import { UserSubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import { UserSubscriptionInternalStatus } from '../../model/commerce/userSubscriptionState';
import type { Translate } from '../i18n';
import type { TextKey } from '../textKeys';
import { getPaymentMethodTypeDescriptionKey } from './paymentTypeNames';
import { formatCurrency } from './prices';
import { formatPriceOfPeriod } from './purchaseTerms';

export const subscriptionLabels: Readonly<Record<SubscriptionFacts['status'], TextKey>> = {
  [UserSubscriptionStatus.Active]: 'subscription.active',
  [UserSubscriptionStatus.ActivationSoon]: 'subscription.activationSoon',
  [UserSubscriptionStatus.Delayed]: 'subscription.delayed',
  [UserSubscriptionStatus.GracePeriod]: 'subscription.gracePeriod',
  [UserSubscriptionStatus.Paused]: 'subscription.paused',
  [UserSubscriptionStatus.Suspended]: 'subscription.suspended',
  [UserSubscriptionStatus.Cancelled]: 'subscription.cancelled',
  [UserSubscriptionInternalStatus.ToBePaid]: 'subscription.toBePaid',
  [UserSubscriptionInternalStatus.Pending]: 'subscription.pending',
  [UserSubscriptionInternalStatus.RequiresAction]: 'subscription.incomplete',
  [UserSubscriptionInternalStatus.RequiresPaymentMethod]: 'subscription.incomplete',
};

/** "03/02/2030 €7.99" */
export function describeBilling(
  t: Translate,
  payment: BillingPaymentInfo | undefined,
  formatDate: (date: Date) => string,
): string | undefined {
  return (
    payment && [formatDate(payment.date), payment.amount && describeAmount(t, payment.amount)].filter(Boolean).join(' ')
  );
}

/** What its summary says of the price. Nothing where it is not known. */
export function describeChargedPrice(t: Translate, held: UserSubscriptionObject): string | undefined {
  if (held.isGift()) return t('subscription.tile.gift');
  if (held.isFree()) return t('subscription.tile.free');
  const price = held.getPrice();
  if (!price) return undefined;
  const { currency } = held.order;
  const laterPrice = held.getPriceAfterDiscount();
  const later =
    laterPrice &&
    t('subscription.tile.thenPrice', {
      price: formatPriceOfPeriod(t, { amount: laterPrice, currency }, held.billingPeriod),
    });
  return [formatCurrency(price, currency), later].filter(Boolean).join(' · ');
}

/** Nothing where it has not begun. */
export function describePeriod(
  t: Translate,
  held: UserSubscriptionObject,
  formatDate: (date: Date) => string,
): string | undefined {
  const { startTime, statusEndTime } = held;
  if (!statusEndTime || held.isFree()) return t('subscription.unlimitedBillingPeriod');
  if (!startTime) return undefined;
  const [start, end] = [startTime, statusEndTime].map((time) => formatDate(new Date(time)));
  return t('subscription.billingPeriod', { start, end });
}

export function describeMeansOfPayment(t: Translate, held: UserSubscriptionObject): string | undefined {
  const key = getPaymentMethodTypeDescriptionKey(getUserSubscriptionPaymentMethodType(held));
  return key && t(key);
}

function describeAmount(t: Translate, { amount, currency }: Money): string {
  return amount === 0 ? t('subscription.tile.free') : formatCurrency(amount, currency);
}
