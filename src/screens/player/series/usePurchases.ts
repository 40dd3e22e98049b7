import { isCancelResponse } from '../../../core/cancellation';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { UpdateMediaParams } from '../../../model/media/mediaTypes';
import type { TitleObject } from '../../../model/media/TitleObject';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useUnmountEffect } from '../../../ui/foundation/hooks/useUnmountEffect';
import { ports } from '../../../ui/frame/ports';
import { EntitlementStateChangeEvent, EntitlementStateChangeNotifier } from './EntitlementStateChangeNotifier';

const TAG = 'MediaOverlay';

/** Answers the way to buy or rent a title. `onSettled` is told when the viewer's right to it may have changed. */
export function usePurchases(onSettled: () => void): (title: TitleObject) => void {
  const notifier = useLazyValue(
    () =>
      new EntitlementStateChangeNotifier((title) => mw.catalog.updateMedia(title, UpdateMediaParams.EntitlementState)),
  );
  useEventListener(EntitlementStateChangeEvent.StateChanged, onSettled, notifier);
  useUnmountEffect(() => notifier.stop());
  return useFunction((title) => {
    ports
      .buy(title)
      .then(() => notifier.refreshAndStart(title))
      .catch((error: unknown) => {
        if (isCancelResponse(error)) return;
        Log.warn(TAG, `${title} was not bought, or its entitlement is not known`, error);
        onSettled();
      });
  });
}
