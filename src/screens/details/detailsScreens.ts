import { AppRoutes } from '../../core/AppRoutes';
import { isMobile } from '../../platform/flags';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const detailsScreens: ScreenTable = { [AppRoutes.MediaDetail]: laterScreen(loadDetailsScreen) };

/** The settings have been read by then: nobody comes to the details before the first screen. */
async function loadDetailsScreen() {
  if (isMobile) return (await import('./MediaDetailsPiccolo')).MediaDetailsPiccolo;
  return (await import('./loadBigScreenDetails')).loadBigScreenDetails();
}
