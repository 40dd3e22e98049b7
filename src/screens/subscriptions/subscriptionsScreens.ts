import { AppRoutes } from '../../core/AppRoutes';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const subscriptionsScreens = {
  [AppRoutes.CheckSubscription]: async () => (await import('./gate/CheckSubscriptionScreen')).CheckSubscriptionScreen,
  [AppRoutes.Products]: async () => (await import('./upsell/UpsellScreen')).UpsellScreen,
  [AppRoutes.SettingsSubscriptions]: async () => (await import('./manage/SubscriptionSettings')).SubscriptionSettings,
} satisfies ScreenLoaders;

export const subscriptionsPorts = {
  redeemVoucher: async () => (await import('./vouchers/redeemVoucher')).redeemVoucher,
} satisfies PortLoaders;
