import { useTranslation } from '../../../i18n/useTranslation';
import { subscriptionLabels } from '../../../i18n/wording/userSubscriptions';
import type { SubscriptionFacts } from '../../../model/commerce/subscriptionFacts';
import { UserSubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { StatusBadge } from '../../orders/StatusLabel';

type Status = SubscriptionFacts['status'];

const { Active, ActivationSoon, Delayed, Cancelled, Suspended } = UserSubscriptionStatus;

const colorsUpdater = new LaterStylesUpdater(({ table }) => ({
  good: table.backgroundSuccess,
  bad: table.backgroundFailure,
  open: table.backgroundPending,
}));

export function SubscriptionStatusBadge({ status }: { readonly status: Status }) {
  const { t } = useTranslation();
  const colors = useStyles(colorsUpdater);
  return <StatusBadge text={t(subscriptionLabels[status])} color={colors[judge(status)]} />;
}

function judge(status: Status): 'good' | 'bad' | 'open' {
  switch (status) {
    case Active:
    case ActivationSoon:
    case Delayed:
      return 'good';
    case Cancelled:
    case Suspended:
      return 'bad';
    default:
      return 'open';
  }
}
