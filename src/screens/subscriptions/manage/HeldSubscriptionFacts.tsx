import { getDaysFromToday } from '../../../core/dates';
import { useTranslation } from '../../../i18n/useTranslation';
import { namePlanBeside } from '../../../i18n/wording/planChange';
import { describeBilling, describeMeansOfPayment } from '../../../i18n/wording/userSubscriptions';
import { modelContext } from '../../../model/ModelContext';
import type { HeldSubscription } from '../../../services/subscriptions/overview';
import { isSubscriptionPlanUpgrade } from '../../../services/subscriptions/permissions';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { FactRows } from '../../payment/FactRows';
import { SubscriptionStatusBadge } from '../plans/SubscriptionStatusBadge';

/** A row for each thing that is known of a subscription. */
export function HeldSubscriptionFacts({ held }: { readonly held: HeldSubscription }) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const { status, userSubscription, startDate, expiryDate } = held;
  const nextPayment = describeBilling(t, held.nextPayment, formatDate);
  const isOverdue = held.nextPayment !== undefined && getDaysFromToday(held.nextPayment.date, modelContext.nowMs()) < 0;
  const due = [describeBilling(t, held.duePayment, formatDate), isOverdue && nextPayment];
  const facts = [
    { title: t('subscription.tile.status'), value: <SubscriptionStatusBadge status={status} /> },
    { title: t('subscription.tile.startDate'), value: startDate && formatDate(startDate) },
    { title: t('subscription.tile.expiryDate'), value: expiryDate && formatDate(expiryDate) },
    { title: t('subscription.tile.lastPayment'), value: describeBilling(t, held.lastPayment, formatDate) },
    { title: t('subscription.tile.dueSince'), value: due.filter(Boolean).join('\n') },
    { title: t('subscription.tile.nextPayment'), value: !isOverdue && nextPayment },
    { title: t('subscription.tile.payment'), value: describeMeansOfPayment(t, userSubscription) },
    { title: t('subscription.tile.upcomingChanges.label'), value: describeChanges() },
  ];
  return <FactRows facts={facts} />;

  function describeChanges(): string | undefined {
    if (held.isScheduledToCancel) return t('subscription.tile.upcomingChanges.scheduledToCancel');
    const { nextPlan } = held;
    const from = userSubscription.paymentInfo?.paidUntil;
    if (!nextPlan || !from || !userSubscription.isActive()) return undefined;
    const { product } = userSubscription;
    const kind = isSubscriptionPlanUpgrade(product, nextPlan) ? 'upgrade' : 'downgrade';
    const planName = namePlanBeside(t, nextPlan, product);
    return t(`subscription.tile.upcomingChanges.${kind}`, { planName, date: formatDate(from) });
  }
}
