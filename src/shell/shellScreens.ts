import { AppRoutes } from '../core/AppRoutes';
import { laterScreen } from '../ui/frame/laterScreen';
import type { ScreenTable } from '../ui/frame/screenTable';

export const shellScreens: ScreenTable = {
  [AppRoutes.CheckSubscription]: laterScreen(
    async () => (await import('./CheckSubscriptionScreen')).CheckSubscriptionScreen,
  ),
};
