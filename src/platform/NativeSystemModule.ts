import { notSupported } from '../core/errors';
import { getAppStoreLink } from './appStoreLink';
import { isATV } from './flags';
import type { SystemSearchResult } from './nativeSystem';
import { checkLink, isSafeLink } from './outsideLinks';
import { platformServices } from './platformServices';

const native = () => platformServices.system;

/** The bridge to the operating system, with the rules that are the same on every platform. Failures pass unchanged. */
export const NativeSystemModule = {
  getSerial: () => native().getSerial(),
  getSerialNumber: () => native().getSerialNumber(),
  getEthernetMacAddress: () => native().getEthernetMacAddress(),
  getSupportedDRMs: () => native().getSupportedDRMs(),
  getIFAParameters: () => native().getIFAParameters(),
  resetIFA: () => native().resetIFA(),
  setLimitAdTracking: (isLimited: boolean) => native().setLimitAdTracking(isLimited),
  isLauncher: () => native().isLauncher(),
  isDVBCapable: () => native().isDVBCapable(),
  checkFirstBoot: () => native().checkFirstBoot(),
  getNativeExitInfo: () => native().getNativeExitInfo(),
  getStartScreenId: () => native().getStartScreenId(),

  closeApp: () => native().closeApp(),
  platformBack: () => native().platformBack(),
  openSystemSettings: () => native().openSystemSettings(),
  startSearchAssistant: () => native().startSearchAssistant(),
  setScreenReaderState: (isOn: boolean) => native().setScreenReaderState(isOn),
  initializeNanoCDN: (configuration: string) => native().initializeNanoCDN(configuration),

  getNativeApplications: () => native().getNativeApplications(),
  openNativeApplication: (packageName: string) => native().openNativeApplication(packageName),
  getOsSdkTitles: (request: Readonly<Record<string, unknown>>) => native().getOsSdkTitles(request),

  getNativeNotifications: () => native().getNativeNotifications(),
  dismissNativeNotification: (id: string) => native().dismissNativeNotification(id),
  invokeNativeNotificationsAction: (id: string) => native().invokeNativeNotificationsAction(id),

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
