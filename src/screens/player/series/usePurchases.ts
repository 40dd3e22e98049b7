import { isCancelResponse } from '../../../core/cancellation';
import { Log } from '../../../core/log';
import type { TitleObject } from '../../../model/media/TitleObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import type { PurchaseWish } from '../../../ui/frame/ports';
import { ports } from '../../../ui/frame/ports';
import { useEntitlementStateChangeNotifier } from './useEntitlementStateChangeNotifier';

const TAG = 'MediaOverlay';

/** Answers the way to buy or rent a title. `onSettled` is told when the viewer's right to it may have changed. */
export function usePurchases(onSettled: () => void): (title: TitleObject, wish: PurchaseWish) => void {
  const notifier = useEntitlementStateChangeNotifier(onSettled);
  return useFunction((title, wish) => {
    ports
      .buy(title, wish)
      .then((isBought) => (isBought ? notifier.refreshAndStart(title) : undefined))
      .catch((error: unknown) => {
        if (isCancelResponse(error)) return;
        Log.warn(TAG, `${title} was not bought, or its entitlement is not known`, error);
        onSettled();
      });
  });
}
