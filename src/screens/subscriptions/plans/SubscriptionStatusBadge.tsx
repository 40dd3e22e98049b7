import { useTranslation } from '../../../i18n/useTranslation';
import { subscriptionLabels } from '../../../i18n/wording/userSubscriptions';
import type { SubscriptionFacts } from '../../../model/commerce/subscriptionFacts';
import { UserSubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { StatusBadge } from '../../orders/StatusLabel';

type Status = SubscriptionFacts['status'];

const { Active, ActivationSoon, Delayed, Cancelled, Suspended } = UserSubscriptionStatus;

type Outcome = 'success' | 'error' | 'pending';

const colorsUpdater = new LaterStylesUpdater(({ table }) => ({
  success: table.backgroundSuccess,
  error: table.backgroundFailure,
  pending: table.backgroundPending,
}));

export function SubscriptionStatusBadge({ status }: { readonly status: Status }) {
  const { t } = useTranslation();
  return <OutcomeBadge text={t(subscriptionLabels[status])} outcome={judge(status)} />;
}

export function OutcomeBadge({ text, outcome }: { readonly text: string; readonly outcome: Outcome }) {
  return <StatusBadge text={text} color={useStyles(colorsUpdater)[outcome]} />;
}

function judge(status: Status): Outcome {
  switch (status) {
    case Active:
    case ActivationSoon:
    case Delayed:
      return 'success';
    case Cancelled:
    case Suspended:
      return 'error';
    default:
      return 'pending';
  }
}
