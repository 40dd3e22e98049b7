import { MWError, notSupported } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { getAppStoreLink } from './appStoreLink';
import { isATV, isMobile } from './flags';
import type { LogFilePart } from './logFiles';
import { getLogPaths } from './logs';
import type { ShareLogsOptions, SystemSearchResult } from './nativeSystem';
import { checkLink, isSafeLink } from './outsideLinks';
import { platformServices } from './platformServices';

const native = () => platformServices.system;

async function collectLogFiles(): Promise<LogFilePart[]> {
  return (await getLogPaths()).map((uri) => ({ name: uri.slice(uri.lastIndexOf('/') + 1), uri, type: 'text/plain' }));
}

async function sendLogsToServer(address: string | undefined): Promise<void> {
  if (!address) throw new MWError(MWErrorType.InvalidParameter, 'Log server address is empty');
  const { logFiles } = platformServices;
  if (!logFiles) throw notSupported('Sending the logs');
  const form = await collectLogFiles();
  await logFiles.upload(form, address);
  await logFiles.remove(form.map(({ uri }) => uri));
}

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

  /** Phones and tablets have a share sheet. Elsewhere the files go to a log server, and are deleted once they are there. */
  shareLogs: (options: ShareLogsOptions) =>
    isMobile ? native().shareLogs(options) : sendLogsToServer(options.logServerAddress),
};
