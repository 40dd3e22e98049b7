import { AppRoutes } from '../core/AppRoutes';
import type { ScreenLoaders } from '../ui/frame/screenTable';

export const shellScreens = {
  [AppRoutes.CheckSubscription]: async () => (await import('./CheckSubscriptionScreen')).CheckSubscriptionScreen,
} satisfies ScreenLoaders;
