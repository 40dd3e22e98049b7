import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import {
  describeBilling,
  describeMeansOfPayment,
  describeSubscriptionPrice,
} from '../../../i18n/wording/userSubscriptions';
import type { HeldSubscription, SubscriptionOverview } from '../../../services/subscriptions/overview';
import { fetchMainSubscriptionOverview } from '../../../services/subscriptions/overview';
import { isSubscriptionPlanUpgrade } from '../../../services/subscriptions/permissions';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { useDateFormatter } from '../../../ui/foundation/mwHooks/useDateFormat';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FormAsyncButton } from '../../../ui/kit/buttons/FormButton';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { FactRows } from '../../payment/FactRows';
import { SubscriptionStatusBadge } from '../plans/SubscriptionStatusBadge';
import { getSubscriptionActions } from './subscriptionActions';

const { inputs, margins } = dimensions;

const styles = createStyles({
  description: { marginVertical: margins.medium },
  actions: { width: '100%', maxWidth: inputs.width.settings, marginTop: margins.large },
});

export function MainSubscription({ first }: { readonly first: SubscriptionOverview }) {
  const { t } = useTranslation();
  const [overview, setOverview] = useState(first);
  const safeAwait = useSafeAwait();
  /** A failure leaves what was known. */
  const readAgain = async () => setOverview(await safeAwait(fetchMainSubscriptionOverview()));
  const { subscription, held } = overview;
  const { name, description } = held?.userSubscription.product ?? subscription;
  const actions = getSubscriptionActions(t, overview);
  return (
    <>
      <ZorvanText textType={TextType.Title1}>{name}</ZorvanText>
      {description && (
        <ZorvanText textType={TextType.Body1} style={styles.description}>
          {description}
        </ZorvanText>
      )}
      {held && <Facts held={held} />}
      <View style={styles.actions}>
        {actions.map(({ key, text, theme, isMain, run }) => (
          <FormAsyncButton
            key={key}
            positive={isMain}
            theme={theme}
            testID={`button_${key}`}
            text={text}
            onPress={async () => {
              if (await run()) await readAgain();
            }}
          />
        ))}
      </View>
    </>
  );
}

function Facts({ held }: { readonly held: HeldSubscription }) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const { status, userSubscription, startDate, expiryDate } = held;
  const facts = [
    { title: t('subscription.tile.status'), value: <SubscriptionStatusBadge status={status} /> },
    { title: t('subscription.tile.price'), value: describeSubscriptionPrice(t, held.price) },
    { title: t('subscription.tile.startDate'), value: startDate && formatDate(startDate) },
    { title: t('subscription.tile.expiryDate'), value: expiryDate && formatDate(expiryDate) },
    { title: t('subscription.tile.lastPayment'), value: describeBilling(t, held.lastPayment, formatDate) },
    { title: t('subscription.tile.nextPayment'), value: describeBilling(t, held.nextPayment, formatDate) },
    { title: t('subscription.tile.payment'), value: describeMeansOfPayment(t, userSubscription) },
    { title: t('subscription.tile.upcomingChanges.label'), value: describeChanges() },
  ];
  return <FactRows facts={facts} />;

  function describeChanges(): string | undefined {
    if (held.isScheduledToCancel) return t('subscription.tile.upcomingChanges.scheduledToCancel');
    const { nextPlan } = held;
    const from = userSubscription.paymentInfo?.paidUntil;
    if (!nextPlan || !from || !userSubscription.isActive()) return undefined;
    const kind = isSubscriptionPlanUpgrade(userSubscription.product, nextPlan) ? 'upgrade' : 'downgrade';
    return t(`subscription.tile.upcomingChanges.${kind}`, { planName: nextPlan.name, date: formatDate(from) });
  }
}
