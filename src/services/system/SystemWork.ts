/*
 * Passes requests of a home screen on to the device, most of them only after requireLauncher has
 * let them through. Two things are kept between calls: the last known notifications, which the
 * device's change events replace, and one promise of the loaded applications. followDevice
 * subscribes to those events, and until it has run the kept list is whatever the first read
 * brought. The ids of seen notifications are stored through seenNotifications.
 */
import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { Log } from '../../core/log';
import { NativeSystemModule } from '../../platform/NativeSystemModule';
import type { NativeApplication, NativeNotification } from '../../platform/nativeSystem';
import { platformServices } from '../../platform/platformServices';
import { requireLauncher } from './launcherRules';
import { NativeApplications } from './NativeApplications';
import type { System } from './System';
import { addSeenIds, loadSeenIds, saveSeenIds } from './seenNotifications';
import { NativeNotificationEvent } from './systemEvents';

/** What a device's home screen does for the viewer, and what few screens ask of the device. */
export class SystemWork {
  private cachedNotifications?: readonly NativeNotification[];
  private applications?: Promise<NativeApplications>;

  constructor(private readonly system: System) {}

  followDevice(): void {
    // It takes the arrows for itself, and its switch is in the settings that a home screen has to lead to.
    this.system.addSubscription('screenReaderChanged', (isOn) => {
      // Nothing awaits this call, so silenceScreenReader has to catch its own failures, such as
      // the refusal outside launcher mode; otherwise they would end as unhandled rejections.
      if (isOn) void this.silenceScreenReader();
    });
    this.system.addSubscription('nativeNotificationsListChanged', (notifications) => {
      // The cache and the listeners get the same array, so a later getNativeNotifications answers
      // just what was announced.
      this.cachedNotifications = Object.values(notifications);
      this.system.notify(NativeNotificationEvent.NativeNotificationsListChanged, this.cachedNotifications);
    });
  }

  async openSystemSettings(): Promise<void> {
    // Within an async method the refusal reaches the caller as a rejected promise, not as a throw
    // at the call.
    requireLauncher('openSystemSettings');
    await platformServices.system.openSystemSettings();
  }

  async setScreenReaderState(isOn: boolean): Promise<void> {
    Log.debug('System', 'setScreenReaderState', isOn);
    requireLauncher('setScreenReaderState');
    await platformServices.system.setScreenReaderState(isOn);
  }

  startSearchAssistant(): Promise<void> {
    return platformServices.system.startSearchAssistant();
  }

  getOsSdkTitles(request: Readonly<Record<string, unknown>>): Promise<readonly unknown[]> {
    return platformServices.system.getOsSdkTitles(request);
  }

  openAppStore(searchText?: string): Promise<void> {
    return NativeSystemModule.openNativeStoreLink(searchText);
  }

  /** The one that was opened last comes first. */
  async getNativeApplications(): Promise<NativeApplication[]> {
    return (await this.loadApplications()).fetchAll();
  }

  async openNativeApplication(packageName: string): Promise<void> {
    // Noted and reported before the launch is tried, so an attempt that then fails counts too.
    (await this.loadApplications()).noteUsage(packageName);
    boProxy.reporter.notifyUIEvent(UIEvent.ExternalAppOpenTry, packageName);
    await platformServices.system.openNativeApplication(packageName);
  }

  async getNativeNotifications(): Promise<readonly NativeNotification[] | undefined> {
    requireLauncher('getNativeNotifications');
    // An empty list is truthy and counts as known. Only undefined sends the call to the device,
    // and if that gives nothing either, the next call asks again.
    if (this.cachedNotifications) return this.cachedNotifications;
    const notifications = await platformServices.system.getNativeNotifications();
    // A change that was announced meanwhile is newer than this answer.
    if (notifications) this.cachedNotifications ??= Object.values(notifications);
    return this.cachedNotifications;
  }

  async invokeNativeNotificationsAction(id: string): Promise<void> {
    requireLauncher('invokeNativeNotificationsAction');
    await platformServices.system.invokeNativeNotificationsAction(id);
  }

  async dismissNativeNotification(id: string): Promise<void> {
    requireLauncher('dismissNativeNotification');
    await platformServices.system.dismissNativeNotification(id);
  }

  loadStorageNotifications(): Promise<string[]> {
    return loadSeenIds();
  }

  saveStorageNotifications(ids: readonly string[]): Promise<void> {
    return saveSeenIds(ids);
  }

  async markNotificationsAsSeen(notifications: readonly Pick<NativeNotification, 'id'>[]): Promise<void> {
    // Rejects outside launcher mode, before anything is stored. A missing list is taken as empty.
    await addSeenIds(notifications, (await this.getNativeNotifications()) ?? []);
  }

  private async silenceScreenReader(): Promise<void> {
    try {
      await this.setScreenReaderState(false);
    } catch (error) {
      Log.error('System', 'Screen reader was not disabled', error);
    }
  }

  private loadApplications(): Promise<NativeApplications> {
    // The promise is kept, not its result, so overlapping calls share one load, and what noteUsage
    // records is on the instance that the next fetchAll reads.
    this.applications ??= NativeApplications.load();
    return this.applications;
  }
}
