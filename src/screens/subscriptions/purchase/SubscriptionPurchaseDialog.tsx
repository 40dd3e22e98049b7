import { useEffect, useState, useSyncExternalStore } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { describePurchaseError } from '../../../i18n/wording/purchaseErrors';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import type { PaymentAction } from '../../../model/commerce/subscriptionPayments';
import { SubscriptionPurchase } from '../../../services/subscriptions/SubscriptionPurchase';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { confirmStripePayment } from '../../payment/gateways/StripeCard';
import { HowToBuy } from '../../payment/HowToBuy';
import { usePlanSelection } from '../plans/usePlanSelection';
import { ChooseCard } from './ChooseCard';
import { ChoosePlan } from './ChoosePlan';

interface Props {
  readonly subscriptionId: string;
  readonly onEnd: (isBought: boolean) => void;
}

const NO_PLANS: readonly ProductObject[] = [];

/** Shows how far the purchase of a plan is, and hands on what the viewer decides. */
export function SubscriptionPurchaseDialog({ subscriptionId, onEnd }: Props) {
  const { t } = useTranslation();
  const end = useFunction(onEnd);
  const [purchase] = useState(() => new SubscriptionPurchase(subscriptionId, confirmPayment, end));
  const { step, subscription, error, ...state } = useSyncExternalStore(purchase.subscribe, purchase.getState);
  // Outlives the card's step, from which Back leads to the same plan.
  const selection = usePlanSelection(subscription?.products ?? NO_PLANS);
  useEffect(() => {
    void purchase.open();
  }, [purchase]);

  switch (step) {
    case 'loading':
      return <FullscreenActivityIndicator visible onClose={purchase.goBack} />;
    case 'starting':
      return <FullscreenActivityIndicator visible />;
    case 'explaining':
      return <HowToBuy onClose={purchase.goBack} />;
    case 'choosingPlan':
      return <ChoosePlan selection={selection} onConfirm={purchase.choosePlan} onCancel={purchase.goBack} />;
    case 'choosingCard':
      return (
        <ChooseCard {...state} onPay={purchase.pay} onPayElsewhere={purchase.payElsewhere} onCancel={purchase.goBack} />
      );
    case 'started':
      return (
        <InfoPopup
          visible
          title={t('subscription.purchase.popup.started')}
          message={t('subscription.purchase.popup.startedMessage')}
          onClose={purchase.goBack}
        />
      );
    case 'settling':
      return <InfoPopup visible message={t('subscription.purchase.popup.settling')} onClose={purchase.goBack} />;
    case 'failed': {
      const { code, ...texts } = describePurchaseError(t, error);
      return <InfoPopup visible {...texts} subtitle={code} onClose={purchase.goBack} />;
    }
  }
}

async function confirmPayment({ clientSecret }: PaymentAction): Promise<void> {
  await confirmStripePayment(await mw.payment.getStripePublicKey(), clientSecret);
}
