import { AppRoutes } from '../../core/AppRoutes';
import { mw } from '../../core/mw';
import { PinState } from '../../model/account/profile';

/** Their settings ask for a PIN, unless `isPinProtected` finds that there is nothing to protect. */
const GUARDED: readonly string[] = [
  AppRoutes.SettingsParentalControl,
  AppRoutes.SettingsPin,
  AppRoutes.SettingsSubscriptions,
  AppRoutes.PaymentMethods,
];

/** Whether opening it asks for the PIN at this moment. */
export function isPinProtected(route: string): boolean {
  const profile = mw.customer.currentProfile;
  switch (route) {
    case AppRoutes.SettingsParentalControl:
      return true;
    case AppRoutes.SettingsPin:
      return profile?.pinState !== PinState.ProfilePinNotSet && profile?.pinState !== PinState.DefaultPin;
    case AppRoutes.SettingsSubscriptions:
    case AppRoutes.PaymentMethods:
      return profile?.isPCEnabled ?? true;
    default:
      return false;
  }
}

export function isPinRequired(route: string): boolean {
  return GUARDED.includes(route);
}

/** A child must not change its own limits, nor spend money, by its own PIN. */
export function isAdultProfileRequired(route: string): boolean {
  return isPinRequired(route) && route !== AppRoutes.SettingsPin;
}

/** The page of a payment gateway returns here with a token, which proves that the PIN was given before. */
export function isCheckoutDeviceTokenProtectedRoute(route: string): boolean {
  return route === AppRoutes.SettingsSubscriptions || route === AppRoutes.PaymentMethods;
}
