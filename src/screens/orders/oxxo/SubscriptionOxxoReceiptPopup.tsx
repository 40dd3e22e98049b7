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
  readonly onClose: () => void;
}

/** What the viewer shows at the till to pay for a subscription. */
export function SubscriptionOxxoReceiptPopup({ userSubscriptionId, onClose }: Props) {
  const { data, error } = useAsyncRequest(() => fetchReceipt(userSubscriptionId), [userSubscriptionId]);
  if (error) return <UnexpectedErrorPopup onClose={onClose} />;
  if (!data) return <FullscreenActivityIndicator visible onClose={onClose} />;
  return <OxxoReceiptPopup receipt={data} onClose={onClose} />;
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
