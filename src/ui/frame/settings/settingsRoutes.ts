import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';

/** On touch it is a screen above the settings, on big screens it stands in a pane within them. */
export function isSettingsPart(route: string): route is AppRoutes {
  return route.startsWith('settings-') || route === AppRoutes.PaymentMethods || route === AppRoutes.OrderDetails;
}

/** The part from which another is reached, and whose entry the menu marks for both. */
export function parentOf(route: string): AppRoutes | undefined {
  if (route === AppRoutes.OrderDetails) return AppRoutes.SettingsOrders;
  // Without subscriptions the cards have an entry of their own.
  if (route === AppRoutes.PaymentMethods && mw.configuration.subscriptionsEnabled) {
    return AppRoutes.SettingsSubscriptions;
  }
  return undefined;
}
