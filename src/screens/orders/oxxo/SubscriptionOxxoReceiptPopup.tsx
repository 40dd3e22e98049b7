import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { getOxxoUnpaidPayment } from '../../../services/subscriptions/userSubscriptions';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { UnexpectedErrorPopup } from '../../../ui/kit/modal/UnexpectedErrorPopup';
import type { OxxoReceipt } from './OxxoReceiptPopup';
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
    const [{ email }, { id, oxxo, amount, currency }] = await Promise.all([
      mw.customer.getAccount(),
      getOxxoUnpaidPayment(userSubscriptionId),
    ]);
    if (!oxxo) throw new Error(`No OXXO payment info in subscription payment ${id}`);
    return { ...oxxo, email: `${email ?? ''}`, price: amount, currency };
  } catch (error) {
    const message = `Error loading data for user subscription ${userSubscriptionId}`;
    Log.error('SubscriptionOxxoReceiptPopup', message, error);
    throw error;
  }
}
