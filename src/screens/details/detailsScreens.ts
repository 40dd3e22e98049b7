import { AppRoutes } from '../../core/AppRoutes';
import { isMobile } from '../../platform/flags';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const detailsScreens: ScreenTable = {
  [AppRoutes.MediaDetail]: laterScreen(
    isMobile
      ? async () => (await import('./MediaDetailScreen')).MediaDetailScreen
      : async () => (await import('./NewMediaDetailsScreen')).NewMediaDetailsScreen,
  ),
};
