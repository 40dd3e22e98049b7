import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { escapeHtml } from '../../core/escapeHtml';
import type { ProductObject } from '../../model/commerce/ProductObject';
import type { AgreedPlanChange, PlanChangeTerms } from '../../model/commerce/planChange';
import { PlanChangeError } from '../../model/commerce/planChange';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import type { Translate } from '../i18n';
import { formatCurrency } from './prices';
import { formatPriceOfPeriod, formatSubscriptionDuration } from './purchaseTerms';

type FormatDate = (date: Date) => string;

/** HTML: when the plan begins, and what it costs. Names, prices and dates are bold. */
export function describePlanChange(
  t: Translate,
  held: UserSubscriptionObject,
  { plan, offer, voucher, terms }: AgreedPlanChange,
  formatDate: FormatDate,
): string {
  const key = 'subscription.changePlan';
  const { currency } = offer;
  const begins = t(`${key}.${terms.kind === 'now' ? 'upgrade' : 'downgrade'}Confirmation`, {
    newPlanName: bold(plan.name),
  });
  // An upgrade's discount is part of what is due at once.
  const price = (terms.kind === 'nextPeriod' && voucher?.details.amount) || offer.price;
  const newPlanPrice = bold(formatPriceOfPeriod(t, { amount: price, currency }, plan.billingPeriod));
  const costs = describeCosts();
  return `<p class="ql-align-center">${`${begins} ${costs}`.trim()}</p>`;

  function describeCosts(): string {
    // It is a purchase, whose price the plan names.
    if (held.isFree()) return '';
    const { statusEndTime } = held;
    if (terms.kind === 'nextPeriod') {
      const currentPlanEndTime = statusEndTime ? bold(formatDate(new Date(statusEndTime))) : '';
      return t(`${key}.upgradeDescription.fromNextPeriod`, { newPlanPrice, currentPlanEndTime });
    }
    const { dueAmount, period } = terms;
    if (dueAmount > 0) {
      const prorationPrice = bold(formatCurrency(dueAmount, currency));
      return t(`${key}.upgradeDescription.immediatePriceIncreased`, { newPlanPrice, prorationPrice });
    }
    if (dueAmount < 0) return '';
    if (!period) return t(`${key}.upgradeDescription.immediate`);
    const targetBillingPeriodEnd = bold(formatDate(period.end));
    return t(`${key}.upgradeDescription.immediateNextBillingPeriodExtended`, { newPlanPrice, targetBillingPeriodEnd });
  }
}

/** A plan for a month and one for a year may have the same name. */
export function namePlanBeside(
  t: Translate,
  { name, billingPeriod = '' }: ProductObject,
  other: ProductObject,
): string {
  return name === other.name ? `${name} (${formatSubscriptionDuration(billingPeriod, t)})` : name;
}

/** The last question before it is done. */
export function askForPlanChange(
  t: Translate,
  held: UserSubscriptionObject,
  { plan, offer, terms }: AgreedPlanChange,
  formatDate: FormatDate,
  nextPlan: ProductObject = plan,
): string {
  const currentPlanName = namePlanBeside(t, held.product, plan);
  const newPlanName = namePlanBeside(t, plan, held.product);
  if (held.revoked && plan.id === held.productId) {
    return t('subscription.restore.pinPopupMessageWithoutChangePlan', {
      name: held.subscription.name,
      current: nextPlan.name,
    });
  }
  const values = { subscriptionName: held.subscription.name, currentPlanName, newPlanName, ...getValues(terms) };
  return t(`subscription.changePlan.${nameQuestion(terms, held)}`, values);

  function getValues(agreed: PlanChangeTerms): Record<string, string> {
    if (agreed.kind === 'nextPeriod') return {};
    const { dueAmount, period } = agreed;
    return {
      prorationPrice: formatCurrency(Math.abs(dueAmount), offer.currency),
      targetBillingPeriodEnd: period ? formatDate(period.end) : '',
    };
  }
}

function nameQuestion(terms: PlanChangeTerms, held: UserSubscriptionObject) {
  if (terms.kind === 'nextPeriod') return 'upgradeFromNextPeriod';
  // What it costs is told by the purchase that follows.
  if (held.isFree()) return 'immediateUpgrade';
  if (terms.dueAmount > 0) return 'immediateUpgradePriceIncreased';
  if (terms.dueAmount < 0) return 'immediateUpgradePriceDecreased';
  return terms.period ? 'immediateUpgradeNextBillingPeriodExtended' : 'immediateUpgrade';
}

/** What holds after a change that has failed. */
export function describePlanChangeError(t: Translate, error: unknown, current: string) {
  const title = t('subscription.restore.changePlanFailsTitle');
  if (!(error instanceof PlanChangeError)) return { title, message: t(nameError(error)) };
  switch (error.failed) {
    case 'restore':
      return {
        title: t('subscription.restore.restoreFailsPopupTitle'),
        message: t('subscription.restore.restoreFailsPopupMessage'),
      };
    case 'change':
      return { title, message: t('subscription.restore.onlyRestored', { current }) };
    case 'answer':
      return { title: t('common.error'), message: t('subscription.error.unknown') };
  }
}

function nameError(error: unknown) {
  if (isErrorOfType(error, MWErrorType.SubscriptionUpgrade)) return 'subscription.error.connection';
  if (isErrorOfType(error, MWErrorType.SubscriptionTimeout)) return 'subscription.error.cost';
  const { SubscriptionBadRequest, HttpNotFound, HttpForbidden } = MWErrorType;
  return isErrorOfType(error, SubscriptionBadRequest, HttpNotFound, HttpForbidden)
    ? 'subscription.error.unexpected'
    : 'payments.method.unexpectedError';
}

function bold(text: string): string {
  return `<b>${escapeHtml(text)}</b>`;
}
