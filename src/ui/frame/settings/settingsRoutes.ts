import { AppRoutes } from '../../../core/AppRoutes';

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
