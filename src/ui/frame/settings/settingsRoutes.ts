import { AppRoutes } from '../../../core/AppRoutes';

/** On touch it is a screen above the settings, on big screens it stands in a pane within them. */
export function isSettingsPart(route: string): route is AppRoutes {
  return route.startsWith('settings-') || route === AppRoutes.PaymentMethods || parentOf(route) !== undefined;
}

/** The part from which another is reached, and whose entry the menu marks for both. */
export function parentOf(route: string): AppRoutes | undefined {
  return route === AppRoutes.OrderDetails ? AppRoutes.SettingsOrders : undefined;
}
