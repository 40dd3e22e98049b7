import { isAndroid, isApple, isDesktopBrowser, isMobile, isMobileBrowser, isTV, isWebTV } from './flags';

/** A page can't listen on a port. */
export const isLocalLogSharingServerSupported = isAndroid || isApple;

/** Phones and tablets hand their logs to the share sheet, and a desktop browser has a console. */
export const isSendingLogsToServerSupported = isTV;
export const isSharingLogsSupported = isSendingLogsToServerSupported || isMobile;

/** A page on a television can't leave for another application. */
export const isAppStoreReachable = !isWebTV;

/** A television has nowhere to put a file or a copied text. */
export const isSavingFilesSupported = isDesktopBrowser || isMobileBrowser;

/** Reels are upright videos that are swiped through. */
export const isReelsSupported = isMobile;

/** Televisions fill the screen anyway, and the browser of an iPhone lacks the interface. */
export const isFullScreenModeSupported =
  (isDesktopBrowser || isMobileBrowser) && typeof document !== 'undefined' && document.fullscreenEnabled === true;
