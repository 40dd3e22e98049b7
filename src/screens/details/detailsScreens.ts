import { AppRoutes } from '../../core/AppRoutes';
import { isMobile } from '../../platform/flags';
import type { ScreenLoaders } from '../../ui/frame/screenTable';
import { Lines } from '../../ui/kit/rows/Lines';
import { StandaloneSwimlane } from '../../ui/kit/rows/StandaloneSwimlane';

export const detailsScreens = { [AppRoutes.MediaDetail]: loadDetailsScreen } satisfies ScreenLoaders;

/** The settings have been read by then: nobody comes to the details before the first screen. */
async function loadDetailsScreen() {
  if (!isMobile) return (await import('./loadBigScreenDetails')).loadBigScreenDetails();
  // All of the page stands in these, which may be asked for when there is no network any more, or a new version.
  const [screen] = await Promise.all([import('./MediaDetailsPiccolo'), Lines.preload(), StandaloneSwimlane.preload()]);
  return screen.MediaDetailsPiccolo;
}
