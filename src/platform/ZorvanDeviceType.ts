/** The kind of device as back office, content service and analytics know it. */
export enum ZorvanDeviceType {
  IPhone = 'iphone',
  IPad = 'ipad',
  AppleTV = 'tvos',
  AndroidPhone = 'android-mobile',
  AndroidTablet = 'android-tablet',
  AndroidTV = 'android-tv',
  Tizen = 'tizen',
  Vidaa = 'vidaaOS',
  WebOS = 'lgwebos',
  Browser = 'web',
  PhoneBrowser = 'phonebrowser',
  TabletBrowser = 'tabletbrowser',
}
