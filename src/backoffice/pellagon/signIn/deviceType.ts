import { BuildPlatform } from '../../../platform/buildPlatform';
import { isAndroidMobileBrowser, isSafari, isTablet, platform } from '../../../platform/flags';

const TYPES: Readonly<Partial<Record<BuildPlatform, string>>> = {
  [BuildPlatform.AndroidLauncher]: 'iptv.androidtvmanaged',
  [BuildPlatform.AndroidTV]: 'iptv.androidtvcoam',
  [BuildPlatform.AmazonFireTV]: 'iptv.firetv',
  [BuildPlatform.TVOS]: 'iptv.iostv',
  [BuildPlatform.Tizen]: 'iptv.tizen',
  [BuildPlatform.WebOS]: 'iptv.webos',
  [BuildPlatform.Vidaa]: 'iptv.vidaaos',
};

/** What the portal calls this kind of device. Empty for those that it doesn't know. */
export function getPortalDeviceType(): string {
  switch (platform) {
    case BuildPlatform.Web:
      return isSafari ? 'iptv.fairplayweb' : 'iptv.widevineweb';
    case BuildPlatform.Android:
    case BuildPlatform.IOS:
    case BuildPlatform.PhoneBrowser:
    case BuildPlatform.TabletBrowser: {
      const isOfAndroid = platform === BuildPlatform.Android || isAndroidMobileBrowser;
      return `iptv.${isOfAndroid ? 'android' : 'ios'}${isTablet ? 'tablet' : 'phone'}`;
    }
    default:
      return TYPES[platform] ?? '';
  }
}
