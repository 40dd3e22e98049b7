import { isCancelResponse } from '../../../core/cancellation';
import { Log } from '../../../core/log';
import type { TitleObject } from '../../../model/media/TitleObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import type { PurchaseWish } from '../../../ui/frame/ports';
import { ports } from '../../../ui/frame/ports';
import { useEntitlementStateChangeNotifier } from './useEntitlementStateChangeNotifier';

const TAG = 'MediaOverlay';

interface Outcomes {
  /** The viewer goes on with what was bought. */
  readonly onWatch: (title: TitleObject) => void;
  /** The viewer is back at what played before, whether anything was bought or not. */
  readonly onReturn: () => void;
  /** The viewer's right to a title may have changed. */
  readonly onSettled: () => void;
}

/** Answers the way to buy or rent a title. */
export function usePurchases({ onWatch, onReturn, onSettled }: Outcomes) {
  const notifier = useEntitlementStateChangeNotifier(onSettled);
  return useFunction((title: TitleObject, wish: PurchaseWish) => {
    let isWatched = false;
    const watch = () => {
      isWatched = true;
      onWatch(title);
    };
    ports
      .buy(title, wish, watch)
      .then((isBought) => {
        if (!isWatched) onReturn();
        return isBought ? notifier.refreshAndStart(title) : undefined;
      })
      .catch((error: unknown) => {
        if (isCancelResponse(error)) return;
        Log.warn(TAG, `${title} was not bought, or its entitlement is not known`, error);
        onSettled();
      });
  });
}
