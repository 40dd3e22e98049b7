import { AppRoutes } from '../../core/AppRoutes';
import { isMobile } from '../../platform/flags';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const detailsScreens = { [AppRoutes.MediaDetail]: loadDetailsScreen } satisfies ScreenLoaders;

/** The settings have been read by then: nobody comes to the details before the first screen. */
async function loadDetailsScreen() {
  if (isMobile) return (await import('./MediaDetailsPiccolo')).MediaDetailsPiccolo;
  return (await import('./loadBigScreenDetails')).loadBigScreenDetails();
}
