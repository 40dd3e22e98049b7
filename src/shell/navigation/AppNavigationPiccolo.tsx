import type { LinkingOptions } from '@react-navigation/native';
import { NavigationContainer } from '@react-navigation/native';
import { useTranslation } from '../../i18n/useTranslation';
import type { AppRouteParams } from '../../ui/foundation/navigation/AppRouteParams';
import { MainStack } from './MainStack';

/** Each screen gets an entry in the browser's history, so that its Back closes the screen. The address stays. */
const linking: LinkingOptions<AppRouteParams> = {
  prefixes: [],
  getPathFromState: () => location.pathname + location.search,
  getStateFromPath: () => undefined,
};

export function AppNavigationPiccolo() {
  const { direction } = useTranslation();
  return (
    <NavigationContainer linking={linking} direction={direction} documentTitle={{ enabled: false }}>
      <MainStack />
    </NavigationContainer>
  );
}
