import { addDays, getDaysFromToday } from '../../core/dates';
import type { DurationUnit } from '../../core/duration';
import { parseDuration } from '../../core/duration';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import { getBestOffer } from '../../model/commerce/bestOffer';
import type { OfferObject } from '../../model/commerce/OfferObject';
import type { ChosenPlan, PlanPayment } from '../../model/commerce/planChoice';
import { findProductVoucherInfo } from '../../model/commerce/vouchers/appliedVouchers';
import { getVoucherDiscountEndDate } from '../../model/commerce/vouchers/discountEnd';
import { modelContext } from '../../model/ModelContext';
import type { Product } from '../../model/media/Product';
import type { Translate } from '../i18n';
import { formatChosenDate } from './days';
import { formatCurrency } from './prices';

const UNIT_NAMES: { readonly [Unit in DurationUnit]: Capitalize<Unit> } = {
  years: 'Years',
  months: 'Months',
  weeks: 'Weeks',
  days: 'Days',
  hours: 'Hours',
  minutes: 'Minutes',
  seconds: 'Seconds',
};

/** In the largest unit that it fills, and rounded down: the viewer is never promised more than is given. */
export function formatRentalDuration(periodMs: number, translate: Translate): string {
  const days = countWholeDays(periodMs);
  if (days > 0) return translate('payments.dialog.rentalExpiresDays', { count: days });
  const hours = Math.trunc(periodMs / HOUR_MS);
  if (hours > 0) return translate('payments.dialog.rentalExpiresHours', { count: hours });
  return translate('payments.dialog.rentalExpiresMinutes', { count: Math.trunc(periodMs / MINUTE_MS) });
}

/** Of the product's best offer; "" when that is no rental. */
export function getRentalDurationLabel(translate: Translate, product: Product | undefined): string {
  const periodMs = product && getBestOffer(product.offers)?.rentalPeriod;
  return periodMs ? formatRentalDuration(periodMs, translate) : '';
}

/** "month" or "3 months", to stand behind a price. Takes an ISO 8601 duration, and answers "" for any other text. */
export function formatSubscriptionDuration(duration: string, translate: Translate): string {
  return parseDuration(duration)
    .map(({ count, unit }) => translate(`payments.dialog.subscriptionExpires${UNIT_NAMES[unit]}`, { count }))
    .join(' ');
}

/** "€9.99 / month", or "€9.99" for what is paid once. */
export function formatPriceOfPeriod(
  translate: Translate,
  { amount, currency }: { readonly amount: number; readonly currency: string | undefined },
  billingPeriod = '',
): string {
  const period = formatSubscriptionDuration(billingPeriod, translate);
  return [formatCurrency(amount, currency), period].filter(Boolean).join(' / ');
}

/** What it costs to end the plan early; "" where nothing is known of that. */
export function formatReturnPolicy(translate: Translate, { returnPolicy, currency }: OfferObject): string {
  if (!returnPolicy) return '';
  return translate('subscription.returnPolicyDescription', {
    price: formatCurrency(returnPolicy.price, currency),
    period: formatSubscriptionDuration(returnPolicy.period, translate),
  });
}

/** To what whoever pays for a plan agrees, in lines: "€9.99 / month, until you cancel". */
export function describePlanTerms(translate: Translate, choice: ChosenPlan, payment: PlanPayment): string {
  const { offer, voucherCode: code } = payment;
  const lines = [
    describePlanPrice(translate, choice, payment),
    formatReturnPolicy(translate, offer),
    code && translate('subscription.purchase.withCode', { code }),
  ];
  return lines.filter(Boolean).join('\n');
}

/** What is charged, and how it goes on. */
export function describePlanPrice(
  translate: Translate,
  { product: { id, billingPeriod, nonRecurring }, vouchers }: ChosenPlan,
  { price: amount, offer, method }: PlanPayment,
): string {
  const { currency } = offer;
  const firstPrice = formatPriceOfPeriod(translate, { amount, currency }, billingPeriod);
  if (nonRecurring) return `${firstPrice} · ${translate('subscription.planOptionLabel.nonRecurring')}`;
  const voucher = findProductVoucherInfo(vouchers, id, currency, method.id)?.details;
  const date = new Date(modelContext.nowMs());
  const isLater = voucher && getVoucherDiscountEndDate({ voucher, billingPeriod, date }) !== undefined;
  return isLater
    ? translate('subscription.purchase.renewedLater', {
        firstPrice: formatCurrency(amount, currency),
        price: formatPriceOfPeriod(translate, { amount: offer.price, currency }, billingPeriod),
      })
    : translate('subscription.purchase.renewed', { price: firstPrice });
}

export function formatDiscountDuration(translate: Translate, until: Date): string {
  return translate('subscription.voucher.discountedUntil', { until: formatChosenDate(until) });
}

/** Days of the local calendar, from now on. */
function countWholeDays(periodMs: number): number {
  const nowMs = modelContext.nowMs();
  const end = new Date(nowMs + periodMs);
  const days = getDaysFromToday(end, nowMs);
  return addDays(new Date(nowMs), days) > end ? days - 1 : days;
}
