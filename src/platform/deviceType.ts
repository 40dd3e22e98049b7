/*
 * Translates the platform of a build into the device type that `deviceInfo` exposes. Only iOS and
 * Android need `isTablet` to tell a tablet from a phone, since browsers have a platform of their
 * own for each.
 */
import { BuildPlatform } from './buildPlatform';
import { ZorvanDeviceType } from './ZorvanDeviceType';

export function deviceTypeOf(platform: BuildPlatform, isTablet: boolean): ZorvanDeviceType {
  switch (platform) {
    case BuildPlatform.IOS:
      return isTablet ? ZorvanDeviceType.IPad : ZorvanDeviceType.IPhone;
    case BuildPlatform.TVOS:
      return ZorvanDeviceType.AppleTV;
    case BuildPlatform.Android:
      return isTablet ? ZorvanDeviceType.AndroidTablet : ZorvanDeviceType.AndroidPhone;
    case BuildPlatform.AndroidTV:
    case BuildPlatform.AndroidLauncher:
    case BuildPlatform.AmazonFireTV:
      return ZorvanDeviceType.AndroidTV;
    case BuildPlatform.Tizen:
      return ZorvanDeviceType.Tizen;
    case BuildPlatform.WebOS:
      return ZorvanDeviceType.WebOS;
    case BuildPlatform.Vidaa:
      return ZorvanDeviceType.Vidaa;
    case BuildPlatform.PhoneBrowser:
      return ZorvanDeviceType.PhoneBrowser;
    case BuildPlatform.TabletBrowser:
      return ZorvanDeviceType.TabletBrowser;
    // Web and STBBrowser end here, as does any platform added without a case, which the compiler
    // won't point out.
    default:
      return ZorvanDeviceType.Browser;
  }
}
