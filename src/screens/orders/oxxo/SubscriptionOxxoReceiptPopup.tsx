import { Log } from '../../../core/log';
import type { OxxoReceipt } from '../../../model/commerce/subscriptionPayments';
import { getOxxoReceipt } from '../../../services/subscriptions/purchaseOutcome';
import { getOxxoUnpaidPayment } from '../../../services/subscriptions/userSubscriptions';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { UnexpectedErrorPopup } from '../../../ui/kit/modal/UnexpectedErrorPopup';
import { OxxoReceiptPopup } from './OxxoReceiptPopup';

interface Props {
  readonly userSubscriptionId: string;
  /** Told whether there was nothing to show. It may have been paid meanwhile. */
  readonly onClose: (isMissing: boolean) => void;
}

/** What the viewer shows at the till to pay for a subscription. */
export function SubscriptionOxxoReceiptPopup({ userSubscriptionId, onClose }: Props) {
  const { data, error } = useAsyncRequest(() => fetchReceipt(userSubscriptionId), [userSubscriptionId]);
  if (error) return <UnexpectedErrorPopup onClose={() => onClose(true)} />;
  const close = () => onClose(false);
  if (!data) return <FullscreenActivityIndicator visible onClose={close} />;
  return <OxxoReceiptPopup receipt={data} onClose={close} />;
}

async function fetchReceipt(userSubscriptionId: string): Promise<OxxoReceipt> {
  try {
    return await getOxxoReceipt(await getOxxoUnpaidPayment(userSubscriptionId));
  } catch (error) {
    const message = `Error loading data for user subscription ${userSubscriptionId}`;
    Log.error('SubscriptionOxxoReceiptPopup', message, error);
    throw error;
  }
}
