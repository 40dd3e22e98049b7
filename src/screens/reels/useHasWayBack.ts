import { useNavigation } from '../../ui/frame/navigation/useNavigation';

/** Where the menu begins with reels, only its bar leads away from them. */
export function useHasWayBack(): boolean {
  return useNavigation().canGoBack();
}
