import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

/** Here are only their names: how each is loaded stands in `settingsParts.ts`, which no start needs. */
const PARTS = [
  AppRoutes.SettingsLanguage,
  AppRoutes.SettingsPersonalData,
  AppRoutes.SettingsCustomer,
  AppRoutes.SettingsRegisteredDevices,
  AppRoutes.SettingsAppVersion,
  AppRoutes.SettingsConsentsMandatory,
  AppRoutes.SettingsConsentsOptional,
  AppRoutes.SettingsAccount,
  AppRoutes.SettingsAds,
  AppRoutes.SettingsHelp,
  AppRoutes.SettingsFeedback,
  AppRoutes.SettingsInactivityTimeout,
  AppRoutes.SettingsName,
  AppRoutes.SettingsTimeAndDate,
  AppRoutes.SettingsParentalControl,
  AppRoutes.SettingsBlockedContent,
  AppRoutes.SettingsPin,
  AppRoutes.SettingsDeleteProfile,
  AppRoutes.SettingsBackOffice,
] as const;

export const settingsScreens: ScreenTable = {
  [AppRoutes.Settings]: laterScreen(async () => (await import('./SettingsScreen')).SettingsScreen),
  ...Object.fromEntries(
    PARTS.map((route) => [route, laterScreen(async () => (await import('./settingsParts')).settingsParts[route]())]),
  ),
};
