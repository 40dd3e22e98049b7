import { useSafeAreaInsetsFixed } from '../../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { useExtraBottomHeight } from '../../../ui/foundation/navigation/bottomSpace';

/** How much of a panel lies under the tab bar, and the cast controls above it. */
export function usePanelBottom(): number {
  return useExtraBottomHeight(useSafeAreaInsetsFixed().bottom);
}
