import { AppRoutes } from '../../core/AppRoutes';
import { rootNavigatorIncludesRoute } from '../../ui/frame/navigation/navigators';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';

/** Where the menu begins with reels and has no home screen, only its bar leads away from them. */
export function useHasWayBack(): boolean {
  const navigation = useNavigation();
  return navigation.canGoBack() || rootNavigatorIncludesRoute(navigation, AppRoutes.Home);
}
