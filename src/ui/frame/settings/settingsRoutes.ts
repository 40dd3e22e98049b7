import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { hasNoPin } from '../../../model/account/profile';

/** All that a menu of the settings can lead to. On touch each is a screen above theirs, on big screens a pane in it. */
export const settingsParts: readonly AppRoutes[] = [
  AppRoutes.SettingsName,
  AppRoutes.SettingsLanguage,
  AppRoutes.SettingsTimeAndDate,
  AppRoutes.SettingsParentalControl,
  AppRoutes.SettingsBlockedContent,
  AppRoutes.SettingsPin,
  AppRoutes.SettingsDeleteProfile,
  AppRoutes.SettingsAccount,
  AppRoutes.SettingsPersonalData,
  AppRoutes.SettingsCustomer,
  AppRoutes.SettingsOrders,
  AppRoutes.OrderDetails,
  AppRoutes.SettingsSubscriptions,
  AppRoutes.PaymentMethods,
  AppRoutes.SettingsRegisteredDevices,
  AppRoutes.SettingsAppVersion,
  AppRoutes.SettingsAds,
  AppRoutes.SettingsBackOffice,
  AppRoutes.SettingsHelp,
  AppRoutes.SettingsFeedback,
  AppRoutes.SettingsConsentsMandatory,
  AppRoutes.SettingsConsentsOptional,
  AppRoutes.SettingsInactivityTimeout,
];

/** The part from which another is reached, and whose entry the menu marks for both. */
export function parentOf(route: string): AppRoutes | undefined {
  switch (route) {
    case AppRoutes.OrderDetails:
      return AppRoutes.SettingsOrders;
    case AppRoutes.PaymentMethods:
      return AppRoutes.SettingsSubscriptions;
    default:
      return undefined;
  }
}

/** Whether it is shown only to an adult who has given the PIN. */
export function isPinProtected(route: string): boolean {
  const profile = mw.customer.currentProfile ?? mw.customer.mainProfile;
  switch (route) {
    case AppRoutes.SettingsParentalControl:
      return true;
    case AppRoutes.SettingsPin:
      return !profile || !hasNoPin(profile);
    case AppRoutes.SettingsSubscriptions:
    case AppRoutes.PaymentMethods:
      return profile?.isPCEnabled ?? true;
    default:
      return false;
  }
}

/** A payment page returns there with a token, which proves that the PIN was given before. */
export function isCheckoutReturn(route: string): boolean {
  return route === AppRoutes.SettingsSubscriptions || route === AppRoutes.PaymentMethods;
}
