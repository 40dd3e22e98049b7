import { AppRoutes } from '../../core/AppRoutes';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const ordersScreens = {
  [AppRoutes.SettingsOrders]: async () => (await import('./OrdersScreen')).OrdersScreen,
  [AppRoutes.OrderDetails]: async () => (await import('./details/OrderDetailsScreen')).OrderDetailsScreen,
  [AppRoutes.PaymentMethods]: async () => (await import('./cards/PaymentMethods')).PaymentMethods,
} satisfies ScreenLoaders;

export const ordersPorts = {
  buy: async () => (await import('./purchase/buy')).buy,
  takeUpPayment: async () => (await import('./purchase/buy')).takeUpPayment,
} satisfies PortLoaders;
