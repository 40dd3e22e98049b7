import { BuildPlatform } from './buildPlatform';
import { detectPlatform } from './detectPlatform';

const hasBrowser = typeof document !== 'undefined';
const userAgent = hasBrowser ? navigator.userAgent : '';

/** The page comes from the machine that shows it. */
export const isLoopbackPage = hasBrowser && ['localhost', '127.0.0.1', '[::1]'].includes(location.hostname);

/** The page lies on the device, which lets no script fetch the files beside it. */
export const isPackagedPage = hasBrowser && location.protocol === 'file:';

/** Only in development, so that a link can't give a viewer the interface of another device. */
function findRequestedDevice(): string | undefined {
  if (!hasBrowser) return undefined;
  const isDevelopment = import.meta.env.DEV || isLoopbackPage;
  return (isDevelopment && new URLSearchParams(location.search).get('device')) || undefined;
}

/** Settled when this module loads, so that any module may choose its form while it loads. */
export const platform = detectPlatform({
  buildTarget: import.meta.env.VITE_BUILD_PLATFORM,
  requestedDevice: findRequestedDevice(),
  userAgent,
  maxTouchPoints: hasBrowser ? navigator.maxTouchPoints : 0,
});

export const isAndroidMobile = platform === BuildPlatform.Android;
export const isAndroidLauncher = platform === BuildPlatform.AndroidLauncher;
export const isAmazonFireTV = platform === BuildPlatform.AmazonFireTV;
export const isATV = platform === BuildPlatform.AndroidTV || isAndroidLauncher || isAmazonFireTV;
export const isAndroid = isAndroidMobile || isATV;
export const isIOS = platform === BuildPlatform.IOS;
export const isTVOS = platform === BuildPlatform.TVOS;
export const isApple = isIOS || isTVOS;

export const isTizen = platform === BuildPlatform.Tizen;
export const isWebOS = platform === BuildPlatform.WebOS;
export const isVidaa = platform === BuildPlatform.Vidaa;
export const isSmartTV = isTizen || isWebOS || isVidaa;
const isSTBBrowser = platform === BuildPlatform.STBBrowser;
export const isWebTV = isSmartTV || isSTBBrowser;
export const isChromecast = platform === BuildPlatform.Castreceiver;

export const isDesktopBrowser = platform === BuildPlatform.Web;
export const isMobileBrowser = platform === BuildPlatform.PhoneBrowser || platform === BuildPlatform.TabletBrowser;
export const isAnyBrowser = isDesktopBrowser || isMobileBrowser || isSTBBrowser;
export const isWeb = isAnyBrowser || isSmartTV || isChromecast;
export const isAmazonMobileBrowser = isMobileBrowser && userAgent.includes('Silk');
export const isAndroidMobileBrowser = isMobileBrowser && !isAmazonMobileBrowser && userAgent.includes('Android');
export const isIOSMobileBrowser = isMobileBrowser && /iPhone|iPad|Macintosh/.test(userAgent);
export const isSafari = isAnyBrowser && /Version\/.*Safari/.test(userAgent) && !/Chrom|Android/.test(userAgent);
/** Safari's engine, which every browser of a phone or tablet by Apple has, and every page on its home screen. */
export const isSafariEngine = isApple || isSafari || isIOSMobileBrowser;
export const hasFairPlay = isApple || isSafari;

/** Installed from a store. Ask this only for what installed applications can do; for the layout ask `isMobile`. */
export const isNativeMobileApp = isAndroidMobile || isIOS;
/** The touch interface runs, in an installed application or in a browser. */
export const isMobile = isNativeMobileApp || isMobileBrowser;
/** The interface for the remote control runs. A desktop browser is a big screen. */
export const isBigScreen = !isMobile;
export const isTV = isATV || isTVOS || isWebTV;
export const isTablet =
  platform === BuildPlatform.TabletBrowser || (isNativeMobileApp && import.meta.env.VITE_FORM_FACTOR === 'tablet');
export const isPhone = isMobile && !isTablet;

export const isMouseAvailable = isDesktopBrowser || isWebOS;
export const isPiGOnEpgEnabled = isBigScreen;
/** Back never leaves by itself there, but asks. A page in a television's browser can't close itself. */
export const isApplicationExitOnBackConfirmationRequired = isTV && !isAndroidLauncher && !isSTBBrowser;
