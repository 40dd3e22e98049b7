import { AppRoutes } from '../../core/AppRoutes';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const settingsScreens = {
  [AppRoutes.Settings]: async () => (await import('./SettingsScreen')).SettingsScreen,
  [AppRoutes.SettingsName]: async () => (await import('./profile/NameSettings')).NameSettings,
  [AppRoutes.SettingsLanguage]: async () => (await import('./profile/LanguageSettings')).LanguageSettings,
  [AppRoutes.SettingsPersonalData]: async () => (await import('./account/PersonalDataSettings')).PersonalDataSettings,
  [AppRoutes.SettingsCustomer]: async () => (await import('./account/CustomerSettings')).CustomerSettings,
  [AppRoutes.SettingsConsentsMandatory]: async () => (await import('./account/LegalSettings')).LegalSettings,
  [AppRoutes.SettingsConsentsOptional]: async () => (await import('./account/ConsentSettings')).ConsentSettings,
  [AppRoutes.SettingsTimeAndDate]: async () => (await import('./profile/TimeAndDateSettings')).TimeAndDateSettings,
  [AppRoutes.SettingsParentalControl]: async () =>
    (await import('./parental/ParentalControlSettings')).ParentalControlSettings,
  [AppRoutes.SettingsBlockedContent]: async () =>
    (await import('./parental/BlockedContentSettings')).BlockedContentSettings,
  [AppRoutes.SettingsPin]: async () => (await import('./profile/PinSettings')).PinSettings,
  [AppRoutes.SettingsDeleteProfile]: async () =>
    (await import('./profile/DeleteProfileSettings')).DeleteProfileSettings,
  [AppRoutes.SettingsAppVersion]: async () => (await import('./developer/VersionSettings')).VersionSettings,
  [AppRoutes.SettingsAccount]: async () => (await import('./AccountSettings')).AccountSettings,
  [AppRoutes.SettingsRegisteredDevices]: async () => (await import('./devices/DevicesSettings')).DevicesSettings,
  [AppRoutes.SettingsAds]: async () => (await import('./general/AdsSettings')).AdsSettings,
  [AppRoutes.SettingsHelp]: async () => (await import('./general/HelpSettings')).HelpSettings,
  [AppRoutes.SettingsFeedback]: async () => (await import('./general/FeedbackSettings')).FeedbackSettings,
  [AppRoutes.SettingsInactivityTimeout]: async () => (await import('./general/InactivitySettings')).InactivitySettings,
  [AppRoutes.SettingsBackOffice]: async () => (await import('./developer/BackOfficeSettings')).BackOfficeSettings,
} satisfies ScreenLoaders;
