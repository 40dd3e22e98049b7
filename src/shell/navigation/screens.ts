import { AppRoutes } from '../../core/AppRoutes';
import { laterCode } from '../../core/loadCode';
import { isReelsSupported } from '../../platform/capabilities';
import { isATV, isMobile } from '../../platform/flags';
import { signInScreens } from '../../screens/auth/signInScreens';
import { homeScreens } from '../../screens/home/homeScreens';
import { laterScreen } from '../../ui/frame/laterScreen';
import { navigateDynamic } from '../../ui/frame/navigation/navigators';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenTable } from '../../ui/frame/screenTable';
import type { LazyComponent } from '../../ui/kit/zorvanLazy';
import { navigationRef } from './navigationRef';

const loadFamilies = laterCode(() => import('./laterFamilies'));

type LaterRoute = keyof Awaited<ReturnType<typeof loadFamilies>>['screenLoaders'];

/**
 * The screens that no start shows first, and whether this device has them. Here are names alone: a start would read of
 * each screen where to find its files.
 */
const LATER_SCREENS: Readonly<Record<LaterRoute, boolean>> = {
  [AppRoutes.Welcome]: true,
  [AppRoutes.Registration]: true,
  [AppRoutes.PasswordResetTriggerScreen]: true,
  [AppRoutes.PasswordReset]: true,
  [AppRoutes.ActivateAccount]: true,
  [AppRoutes.ActivateNewEmail]: true,
  [AppRoutes.SportEventGrid]: true,
  [AppRoutes.MediaGrid]: true,
  [AppRoutes.Vod]: true,
  [AppRoutes.VodCategory]: true,
  [AppRoutes.MediaDetail]: true,
  [AppRoutes.Epg]: true,
  [AppRoutes.MediaPlayer]: true,
  [AppRoutes.Pvr]: true,
  [AppRoutes.ContinueWatching]: true,
  [AppRoutes.WatchList]: true,
  [AppRoutes.RecordingsFolder]: true,
  [AppRoutes.CreateProfileWizard]: true,
  [AppRoutes.Search]: true,
  [AppRoutes.SearchResultFull]: true,
  [AppRoutes.Zapper]: true,
  [AppRoutes.ChannelDetail]: true,
  [AppRoutes.CheckSubscription]: true,
  [AppRoutes.Products]: true,
  [AppRoutes.SettingsOrders]: true,
  [AppRoutes.OrderDetails]: true,
  [AppRoutes.PaymentMethods]: true,
  [AppRoutes.SettingsSubscriptions]: true,
  [AppRoutes.Settings]: true,
  [AppRoutes.SettingsName]: true,
  [AppRoutes.SettingsLanguage]: true,
  [AppRoutes.SettingsPersonalData]: true,
  [AppRoutes.SettingsCustomer]: true,
  [AppRoutes.SettingsConsentsMandatory]: true,
  [AppRoutes.SettingsConsentsOptional]: true,
  [AppRoutes.SettingsTimeAndDate]: true,
  [AppRoutes.SettingsParentalControl]: true,
  [AppRoutes.SettingsBlockedContent]: true,
  [AppRoutes.SettingsPin]: true,
  [AppRoutes.SettingsDeleteProfile]: true,
  [AppRoutes.SettingsAppVersion]: true,
  [AppRoutes.SettingsAccount]: true,
  [AppRoutes.SettingsRegisteredDevices]: true,
  [AppRoutes.SettingsAds]: true,
  [AppRoutes.SettingsHelp]: true,
  [AppRoutes.SettingsFeedback]: true,
  [AppRoutes.SettingsInactivityTimeout]: true,
  [AppRoutes.SettingsBackOffice]: true,
  [AppRoutes.AppStoreBannerScreen]: isMobile,
  [AppRoutes.Reel]: isReelsSupported,
  // No other device lets an application be its home screen.
  [AppRoutes.LauncherAppsGames]: isATV,
};

const laterScreens: { [Route in AppRoutes]?: LazyComponent } = {};
for (const route of Object.keys(LATER_SCREENS) as LaterRoute[]) {
  if (!LATER_SCREENS[route]) continue;
  laterScreens[route] = laterScreen(async () => (await loadFamilies()).screenLoaders[route]());
}

export const screenFamilies: readonly ScreenTable[] = [signInScreens, homeScreens, laterScreens];

/** What the screens of one family do for those of others. */
export const portFamilies: PortLoaders = {
  play: async () => (await loadFamilies()).portLoaders.play(),
  unlock: async () => (await loadFamilies()).portLoaders.unlock(),
  record: async () => (await loadFamilies()).portLoaders.record(),
  removeRecording: async () => (await loadFamilies()).portLoaders.removeRecording(),
  mayTakeAway: async () => (await loadFamilies()).portLoaders.mayTakeAway(),
  findRecordings: async () => (await import('./findRecordings')).findRecordings,
  buy: async () => (await loadFamilies()).portLoaders.buy(),
  takeUpPayment: async () => (await loadFamilies()).portLoaders.takeUpPayment(),
  redeemVoucher: async () => (await loadFamilies()).portLoaders.redeemVoucher(),
  signIn: async () => async () => navigateDynamic(navigationRef, AppRoutes.Credentials),
};
