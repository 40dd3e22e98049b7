/*
 * Shows one labelled badge for each value of two status enums, so a status added to either appears
 * without a change here.
 */
import { UserSubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { UserSubscriptionInternalStatus } from '../../../model/commerce/userSubscriptionState';
import { SubscriptionStatusBadge } from '../../../screens/subscriptions/plans/SubscriptionStatusBadge';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

/**
 * The values also serve as React keys, so the two enums must not share one.
 */
const STATES = [...Object.values(UserSubscriptionStatus), ...Object.values(UserSubscriptionInternalStatus)];

function Badges() {
  return (
    <Specimens>
      {STATES.map((status) => (
        <Specimen key={status} label={status}>
          <SubscriptionStatusBadge status={status} />
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({ component: Badges, args: {}, stories: { Default: {} } });
