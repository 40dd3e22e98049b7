import { BODependantFeatures } from '../../../backoffice/core/backOfficeEvents';
import { BuildPlatform } from '../../../platform/buildPlatform';
import { deviceInfo } from '../../../platform/deviceInfo';
import {
  isAmazonMobileBrowser,
  isAndroidMobileBrowser,
  isIOSMobileBrowser,
  isWeb,
  platform,
} from '../../../platform/flags';
import { platformServices } from '../../../platform/platformServices';
import type { Configuration } from '../Configuration';
import { findOwnEntry } from './findOwnEntry';

const STORE_KEYS: Partial<Record<BuildPlatform, keyof Configuration['appStoreURIs']>> = {
  [BuildPlatform.Android]: 'AndroidAppStoreURI',
  [BuildPlatform.AndroidTV]: 'AndroidtvAppStoreURI',
  [BuildPlatform.AmazonFireTV]: 'AmazonFireTVAppStoreURI',
  [BuildPlatform.IOS]: 'iOSAppStoreURI',
};

/** What the device can do, app stores, links, location, casting, downloads and diagnostics. */
export const device = {
  isLauncher: () => deviceInfo.isLauncher(),
  isDVBCapable: () => deviceInfo.isDVBCapable(),
  firstBootAction: (settings: Configuration) => settings.environment.FirstBootAction,
  pushNotificationsEnabled: () => platformServices.pushNotifications !== undefined,
  pictureInPictureEnabled: () => platformServices.loadPictureInPicture !== undefined,
  /** A page can't set the header. */
  isOverwriteUserAgentEnabled: () => !isWeb,
  /** It is read before any operator's layer has arrived, so no key could change it. */
  networkConnectionRefreshDelayInMS: () => 0,

  appStoreURIs: [
    'Environment.AppStoreURIs',
    'record',
    { AmazonFireTVAppStoreURI: '', AndroidAppStoreURI: '', AndroidtvAppStoreURI: '', iOSAppStoreURI: '' },
  ],
  /** Where an installed application is sent for its update. */
  updateAppStoreUri: (settings: Configuration) => {
    const key = STORE_KEYS[platform];
    return (key && settings.appStoreURIs[key]) ?? '';
  },
  forcedUpgrades: ['ForceUpgrade.platforms', 'records', [], { platform: '', minSupportedVersion: '' }],
  minSupportedVersion: (settings: Configuration) => findOwnEntry(settings.forcedUpgrades)?.minSupportedVersion,

  blockedMobileWebApp: ['UI.BlockedMobileWebApp', 'flag', false],
  appStoreRedirectionSlug: ['UI.AppStoreRedirectionBanner.PagoraAppStoreRedirectionSlug', 'text', ''],
  amazonAppStoreURI: ['UI.AppStoreRedirectionBanner.AmazonAppStoreURI', 'text', ''],
  appleAppStoreURI: ['UI.AppStoreRedirectionBanner.AppleAppStoreURI', 'text', ''],
  googleAppStoreURI: ['UI.AppStoreRedirectionBanner.GoogleAppStoreURI', 'text', ''],
  /** Where a mobile browser is sent to install the application. */
  AppStoreURI: (settings: Configuration) => {
    if (isAmazonMobileBrowser) return settings.amazonAppStoreURI;
    if (isAndroidMobileBrowser) return settings.googleAppStoreURI;
    return isIOSMobileBrowser ? settings.appleAppStoreURI : '';
  },

  chromecastEnabled: ['Chromecast.ChromecastEnabled', 'flag', false],
  downloadSwitchedOn: ['Download.DownloadEnabled', 'flag', false],
  isDownloadEnabled: (settings: Configuration) =>
    settings.downloadSwitchedOn && settings.isFeatureBOSupported(BODependantFeatures.Downloads),

  locationServiceURL: ['Environment.LocationServiceURL', 'text', ''],
  locationReportingEnabled: ['LocationService.EnabledLocationReporting', 'flag', false],
  isRefreshingOnNetworkChangeEnabled: ['LocationService.EnabledRefreshingOnNetworkChange', 'flag', false],
  locationCheckingInterval: ['LocationService.LocationCheckingInterval', 'seconds', 0],
  locationForceUpdateInterval: ['LocationService.LocationForceUpdateInterval', 'seconds', 0],
  locationDistanceFilter: ['LocationService.LocationDistanceFilter', 'count', 0],

  /** Empty: no code opens them. A code that every copy of the application carries would protect nothing. */
  diagnosticsOptionsPin: ['UI.DiagnosticsOptionsPin', 'text', ''],
  isEnabledSharingLogs: ['Debugging.EnabledSharingLogs', 'flag', true],
  isEnabledZvfdOverride: ['Debugging.EnabledZvfdOverride', 'flag', false],
  enabledBOSelection: ['DemoFeatures.EnabledBOSelection', 'flag', false],
  offeredBackOffices: ['DemoFeatures.SelectableBO', 'records', [], { code: '', name: '' }],
  defaultBO: ['DemoFeatures.DefaultBO', 'text', ''],
} as const;
