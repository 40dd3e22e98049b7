import { notSupported } from '../core/errors';
import { getAppStoreLink } from './appStoreLink';
import { isATV } from './flags';
import type { SystemSearchResult } from './nativeSystem';
import { checkLink, isSafeLink } from './outsideLinks';
import { platformServices } from './platformServices';

const native = () => platformServices.system;

/** What is asked of the operating system by rules that are the same on every platform. Failures pass unchanged. */
export const NativeSystemModule = {
  canOpenNativeApplicationLink: async (link: string) => isSafeLink(link) && native().canOpenNativeApplicationLink(link),
  openExternalLink: async (link: string) => native().openExternalLink(checkLink(link)),
  openNativeStoreLink: (searchText?: string) => native().openUrl(getAppStoreLink(searchText)),

  async openNativeApplicationLink(link: string): Promise<void> {
    checkLink(link);
    await (isATV ? native().openNativeApplicationLink(link) : native().openUrl(link));
  },

  /** Without a result it tells the system that the search failed. */
  async sendSearchResult(result: SystemSearchResult | undefined, requestId: string): Promise<void> {
    if (!isATV) throw notSupported('sendSearchResult');
    await native().sendSearchResult(result ? JSON.stringify(result) : null, requestId);
  },
};
