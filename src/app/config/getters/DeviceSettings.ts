/*
 * Answers questions about the device from the configuration tree and the platform flags. The two
 * store getters pick one address out of several, by the kind of mobile browser or by the build's
 * platform, and give '' where nothing fits. The others pass on one key of the tree as it stands,
 * with '' for an absent address or slug. No result is kept, so a read always sees the current
 * tree.
 */
import { BuildPlatform } from '../../../platform/buildPlatform';
import { isAmazonMobileBrowser, isAndroidMobileBrowser, isIOSMobileBrowser, platform } from '../../../platform/flags';
import type { EnvironmentSection } from '../sections';
import { AccountSettings } from './AccountSettings';

/**
 * Partial, because a platform may have no entry and then has no update address. The `keyof` type
 * makes a misspelt key a compile error.
 */
const STORE_KEYS: Partial<Record<BuildPlatform, keyof EnvironmentSection['AppStoreURIs']>> = {
  [BuildPlatform.Android]: 'AndroidAppStoreURI',
  [BuildPlatform.AndroidTV]: 'AndroidtvAppStoreURI',
  [BuildPlatform.AmazonFireTV]: 'AmazonFireTVAppStoreURI',
  [BuildPlatform.IOS]: 'iOSAppStoreURI',
};

/** App stores, links, location, casting, downloads and diagnostics. */
export abstract class DeviceSettings extends AccountSettings {
  /** Where a mobile browser is sent to install the application. */
  get AppStoreURI(): string {
    const banner = this.tree.UI.AppStoreRedirectionBanner;
    // The first flag that holds decides: a browser for which both the Amazon and the Android flag
    // hold gets the Amazon address.
    if (isAmazonMobileBrowser) return banner.AmazonAppStoreURI ?? '';
    if (isAndroidMobileBrowser) return banner.GoogleAppStoreURI ?? '';
    if (isIOSMobileBrowser) return banner.AppleAppStoreURI ?? '';
    return '';
  }

  /** Where an installed application is sent for its update. */
  get updateAppStoreUri(): string {
    const key = STORE_KEYS[platform];
    // An unlisted platform leaves `key` undefined, and a listed one may have no address
    // configured; `??` turns both cases into ''.
    return (key && this.tree.Environment.AppStoreURIs[key]) ?? '';
  }

  get webDeepLinkingEnabled() {
    return this.tree.DeepLinking.WebDeepLinkingEnabled;
  }

  get appStoreRedirectionSlug() {
    return this.tree.UI.AppStoreRedirectionBanner.PagoraAppStoreRedirectionSlug ?? '';
  }

  get blockedMobileWebApp() {
    return this.tree.UI.BlockedMobileWebApp;
  }

  /** Empty: no code opens the diagnostics options. */
  get diagnosticsOptionsPin() {
    return this.tree.UI.DiagnosticsOptionsPin;
  }

  get isEnabledSharingLogs() {
    return this.tree.Debugging.EnabledSharingLogs;
  }

  get enabledPlaybackStatisticsView() {
    return this.tree.Playback.EnabledPlaybackStatisticsView;
  }

  get locationServiceURL() {
    return this.tree.Environment.LocationServiceURL ?? '';
  }

  get locationReportingEnabled() {
    return this.tree.LocationService.EnabledLocationReporting;
  }

  get isRefreshingOnNetworkChangeEnabled() {
    return this.tree.LocationService.EnabledRefreshingOnNetworkChange;
  }

  get locationCheckingInterval() {
    return this.tree.LocationService.LocationCheckingInterval;
  }

  get locationForceUpdateInterval() {
    return this.tree.LocationService.LocationForceUpdateInterval;
  }

  get locationDistanceFilter() {
    return this.tree.LocationService.LocationDistanceFilter;
  }

  get chromecastEnabled() {
    return this.tree.Chromecast.ChromecastEnabled;
  }

  get isDownloadEnabled() {
    return this.tree.Download.DownloadEnabled;
  }
}
