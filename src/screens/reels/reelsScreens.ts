import { AppRoutes } from '../../core/AppRoutes';
import { isReelsSupported } from '../../platform/capabilities';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const reelsScreens: ScreenTable = isReelsSupported
  ? { [AppRoutes.Reel]: laterScreen(async () => (await import('./ReelScreen')).ReelScreen) }
  : {};
