import { invalidInterval, useNowDate } from '../../ui/foundation/mwHooks/useNowDate';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';

/** Renders what depends on the present time anew: every half minute, and when the screen comes back into sight. */
export function useRedrawByClock(): void {
  const { isScreenFocused } = useIsScreenFocused();
  useNowDate(isScreenFocused ? undefined : invalidInterval);
}
