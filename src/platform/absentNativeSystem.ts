/*
 * Provides a complete `NativeSystem` whose operations do nothing. Each of them resolves to
 * undefined, resolves to false or rejects with an error made from its name, and subscribing to
 * events is accepted without effect.
 */
import { notSupported } from '../core/errors';
import type { NativeSystem } from './nativeSystem';

/**
 * The error is made at the call, not when the table is built, and arrives as a rejection, so a
 * caller handles it like any other failed operation.
 */
const refuse = (operation: string) => () => Promise.reject(notSupported(operation));
const none = async () => undefined;
/**
 * A caller that asks `canOpenNativeApplicationLink` first is told false, and so doesn't run into
 * the rejection of `openNativeApplicationLink`.
 */
const no = async () => false;

/** The answers of a platform without a bridge to its operating system. Platforms replace what they can do. */
export const absentNativeSystem: NativeSystem = {
  // Nothing is ever notified, and the function that would unsubscribe has nothing to remove.
  on: () => () => {},

  getSerial: none,
  getSerialNumber: none,
  getEthernetMacAddress: none,
  getSupportedDRMs: refuse('getSupportedDRMs'),
  getIFAParameters: refuse('getIFAParameters'),
  resetIFA: none,
  setLimitAdTracking: none,
  isAdTrackingLimited: no,
  isLauncher: no,
  isDVBCapable: no,
  checkFirstBoot: no,
  getNativeExitInfo: none,
  getStartScreenId: none,

  closeApp: refuse('closeApp'),
  platformBack: refuse('platformBack'),
  openSystemSettings: refuse('openSystemSettings'),
  startSearchAssistant: refuse('startSearchAssistant'),
  setScreenReaderState: refuse('setScreenReaderState'),
  initializeNanoCDN: refuse('initializeNanoCDN'),

  getNativeApplications: refuse('getNativeApplications'),
  openNativeApplication: refuse('openNativeApplication'),
  canOpenNativeApplicationLink: no,
  openNativeApplicationLink: refuse('openNativeApplicationLink'),
  openExternalLink: refuse('openExternalLink'),
  openUrl: refuse('openUrl'),

  getNativeNotifications: none,
  dismissNativeNotification: refuse('dismissNativeNotification'),
  invokeNativeNotificationsAction: refuse('invokeNativeNotificationsAction'),

  getOsSdkTitles: refuse('getOsSdkTitles'),
  sendSearchResult: refuse('sendSearchResult'),
};
