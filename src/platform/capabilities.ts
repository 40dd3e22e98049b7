import { isAndroid, isApple, isBigScreen, isChromecast, isDesktopBrowser, isMobile, isMobileBrowser } from './flags';

/** A page can't listen on a port. */
export const isLocalLogSharingServerSupported = isAndroid || isApple;

/** Phones and tablets hand their logs to the share sheet, and nobody can type an address into a cast receiver. */
export const isSendingLogsToServerSupported = isBigScreen && !isChromecast;

/** Reels are upright videos that are swiped through. */
export const isReelsSupported = isMobile;

/** Televisions fill the screen anyway, and the browser of an iPhone lacks the interface. */
export const isFullScreenModeSupported =
  (isDesktopBrowser || isMobileBrowser) && typeof document !== 'undefined' && document.fullscreenEnabled === true;
