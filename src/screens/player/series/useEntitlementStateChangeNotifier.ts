import { mw } from '../../../core/mw';
import { UpdateMediaParams } from '../../../model/media/mediaTypes';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useUnmountEffect } from '../../../ui/foundation/hooks/useUnmountEffect';
import { EntitlementStateChangeEvent, EntitlementStateChangeNotifier } from './EntitlementStateChangeNotifier';

/** Watches purchases until they are settled. `onSettled` is told when the viewer's right to a title may have changed. */
export function useEntitlementStateChangeNotifier(onSettled: () => void): EntitlementStateChangeNotifier {
  const notifier = useLazyValue(
    () =>
      new EntitlementStateChangeNotifier((title) => mw.catalog.updateMedia(title, UpdateMediaParams.EntitlementState)),
  );
  useEventListener(EntitlementStateChangeEvent.StateChanged, onSettled, notifier);
  useUnmountEffect(() => notifier.stop());
  return notifier;
}
