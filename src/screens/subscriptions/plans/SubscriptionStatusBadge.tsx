import { useTranslation } from '../../../i18n/useTranslation';
import { subscriptionLabels } from '../../../i18n/wording/userSubscriptions';
import type { SubscriptionFacts } from '../../../model/commerce/subscriptionFacts';
import { UserSubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { UserSubscriptionInternalStatus } from '../../../model/commerce/userSubscriptionState';
import { isBigScreen } from '../../../platform/flags';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { StatusBadge } from '../../orders/StatusLabel';

type Status = SubscriptionFacts['status'];

const { Active, ActivationSoon, Delayed, GracePeriod, Paused, Suspended, Cancelled } = UserSubscriptionStatus;
const { ToBePaid, Pending, RequiresAction, RequiresPaymentMethod } = UserSubscriptionInternalStatus;

/** What has none is an outline. */
const colorsUpdater = new LaterStylesUpdater(
  ({ shades: { paymentLabels, base3 } }): Record<Status, string | undefined> => ({
    [Active]: paymentLabels.success,
    [Delayed]: paymentLabels.success,
    [ActivationSoon]: undefined,
    [GracePeriod]: paymentLabels.gracePeriod,
    [Paused]: paymentLabels.pending,
    [Suspended]: paymentLabels.pending,
    [Cancelled]: paymentLabels.canceled,
    [RequiresAction]: paymentLabels.failed,
    [RequiresPaymentMethod]: paymentLabels.failed,
    [Pending]: base3,
    [ToBePaid]: base3,
  }),
);

export function SubscriptionStatusBadge({ status }: { readonly status: Status }) {
  const { t } = useTranslation();
  return (
    <StatusBadge
      text={t(subscriptionLabels[status])}
      upperCase={isBigScreen}
      color={useStyles(colorsUpdater)[status]}
    />
  );
}
