import { useState } from 'react';
import { useTranslation } from '../../../../i18n/useTranslation';
import { formatCurrency } from '../../../../i18n/wording/prices';
import type { UnsubscribePreview } from '../../../../model/commerce/subscriptionPayments';
import type { UserSubscriptionObject } from '../../../../model/commerce/UserSubscriptionObject';
import { cancelRunningSubscription, findRefund } from '../../../../services/subscriptions/cancellation';
import { useAsyncRequest } from '../../../../ui/foundation/hooks/useAsyncRequest';
import { useDateFormatter } from '../../../../ui/foundation/mwHooks/useDateFormat';
import { OptionRows } from '../../../../ui/kit/controls/rows/OptionRows';
import { FullscreenActivityIndicator } from '../../../../ui/kit/loading/FullscreenActivityIndicator';
import { InfoPopup } from '../../../../ui/kit/modal/InfoPopup';
import { ActionDialog } from '../ActionDialog';

interface Props {
  readonly held: UserSubscriptionObject;
  readonly onEnd: (hasTried: boolean) => void;
}

/** Ends one that lets the account watch: with its period, or today where the rest of that is paid back. */
export function CancelRunning({ held, onEnd }: Props) {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const { data: first, isLoading } = useAsyncRequest(() => findRefund(held), [held]);
  const [later, setLater] = useState<UnsubscribePreview>();
  const refund = later ?? first;
  const [isToday, setIsToday] = useState(held.revoked);
  if (isLoading) return <FullscreenActivityIndicator visible onClose={() => onEnd(false)} />;
  const failure = t('subscription.cancelSubscription.cancelSubscriptionNotPossible');
  if (held.revoked && !refund) return <InfoPopup visible message={failure} onClose={() => onEnd(false)} />;

  const { statusEndTime, voucher } = held;
  const endTime = statusEndTime ? formatDate(new Date(statusEndTime)) : '';
  const amountToRefund = refund && formatCurrency(refund.amountToRefund, refund.currency);
  const options = [
    !held.revoked && { key: 'end', label: t('subscription.cancelSubscription.cancelOptionAtEnd', { endTime }) },
    refund && { key: 'today', label: t('subscription.cancelSubscription.cancelOptionToday', { amountToRefund }) },
  ].filter((option) => option !== undefined && option !== false);
  const hasChoice = options.length > 1;
  const endWithPeriod = async () => {
    await cancelRunningSubscription(held, undefined);
    return t('subscription.cancelSubscription.cancelSubscriptionSuccess', { endTime });
  };
  const endToday = async () => {
    // A preview holds for some minutes only, and the question may have stood open for longer.
    const present = await findRefund(held);
    if (!present) return failure;
    setLater(present);
    if (present.amountToRefund !== refund?.amountToRefund) return false;
    await cancelRunningSubscription(held, present);
    return undefined;
  };
  return (
    <ActionDialog
      title={t('subscription.cancelSubscription.confirmCancelSubscription')}
      message={voucher && t('subscription.cancelSubscription.voucherInfo')}
      positiveLabel={t('subscription.cancelSubscription.cancelSubscription')}
      run={isToday ? endToday : endWithPeriod}
      failure={failure}
      menuHasPreferredFocus={!hasChoice}
      onEnd={onEnd}
    >
      <OptionRows
        options={options}
        selected={[isToday ? 'today' : 'end']}
        isDisabled={!hasChoice}
        onPress={(key) => setIsToday(key === 'today')}
      />
    </ActionDialog>
  );
}
