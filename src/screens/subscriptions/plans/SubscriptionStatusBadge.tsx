import { useTranslation } from '../../../i18n/useTranslation';
import { subscriptionLabels } from '../../../i18n/wording/userSubscriptions';
import type { SubscriptionFacts } from '../../../model/commerce/subscriptionFacts';
import { UserSubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { UserSubscriptionInternalStatus } from '../../../model/commerce/userSubscriptionState';
import { isBigScreen } from '../../../platform/flags';
import { getTextColorOn } from '../../../ui/foundation/theme/color';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import type { BadgeLook } from '../../orders/StatusLabel';
import { StatusBadge } from '../../orders/StatusLabel';

type Status = SubscriptionFacts['status'];

const { Active, ActivationSoon, Delayed, GracePeriod, Paused, Suspended, Cancelled } = UserSubscriptionStatus;
const { ToBePaid, Pending, RequiresAction, RequiresPaymentMethod } = UserSubscriptionInternalStatus;

const looksUpdater = new LaterStylesUpdater(({ shades: { paymentLabels, base3 } }): Record<Status, BadgeLook> => {
  // The only one too light for the text of the others.
  const pending = { color: base3, textColor: getTextColorOn(base3) };
  return {
    [Active]: { color: paymentLabels.success },
    [Delayed]: { color: paymentLabels.success },
    [ActivationSoon]: {},
    [GracePeriod]: { color: paymentLabels.gracePeriod },
    [Paused]: { color: paymentLabels.pending },
    [Suspended]: { color: paymentLabels.pending },
    [Cancelled]: { color: paymentLabels.canceled },
    [RequiresAction]: { color: paymentLabels.failed },
    [RequiresPaymentMethod]: { color: paymentLabels.failed },
    [Pending]: pending,
    [ToBePaid]: pending,
  };
});

export function SubscriptionStatusBadge({ status }: { readonly status: Status }) {
  const { t } = useTranslation();
  return (
    <StatusBadge text={t(subscriptionLabels[status])} upperCase={isBigScreen} {...useStyles(looksUpdater)[status]} />
  );
}
