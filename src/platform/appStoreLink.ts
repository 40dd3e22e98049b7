import { isApple, isATV, isIOSMobileBrowser } from './flags';

const ANDROID_STORE = 'https://play.google.com/';
const APPLE_STORE = 'https://apps.apple.com/';

/** The search for applications in this device's store; without a text, and at Apple's, its front page. */
export function getAppStoreLink(searchText = ''): string {
  const query = `q=${encodeURIComponent(searchText)}&c=apps`;
  if (isATV) return `market://search?${query}`;
  if (isApple || isIOSMobileBrowser) return APPLE_STORE;
  return searchText ? `${ANDROID_STORE}store/search?${query}` : ANDROID_STORE;
}
