import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import type { AppRoutes } from '../../core/AppRoutes';
import type { Listener, Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { isNotSupportedError } from '../../core/errors';
import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
import { Log, LogLevel } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { isATV, isMobile } from '../../platform/flags';
import { NativeSystemModule } from '../../platform/NativeSystemModule';
import type {
  DeviceEvents,
  NativeExitInfo,
  NativeNotification,
  SystemSearchRequest,
} from '../../platform/nativeSystem';
import { platformServices } from '../../platform/platformServices';
import { FirstBootAction } from './FirstBootAction';
import { reactNativeKeepAliveTaskRequired } from './keepAliveTask';
import { refuseInLauncher } from './launcherRules';
import type { SystemEvents } from './systemEvents';
import { NativeNotificationEvent } from './systemEvents';

const TAG = 'System';

const loadWork = laterCode(() => import('./SystemWork'));

/** A launcher starts together with the device, before the device's own services answer. */
const PLATFORM_READY_MS = 10 * SECOND_MS;

/** What the service needs of the interface, which it can't import. */
export interface SystemShell {
  readonly nativeActionEmitter: { setNativeActionsBlocked(isBlocked: boolean): void };
  readonly navigationRouteMap: ReadonlyMap<string, AppRoutes>;
}

/** The device itself: its notices as events, and what screens may ask of it. A launcher is the device's home screen. */
export class System extends EventEmitter<SystemEvents> {
  private readonly subscriptions = new Map<keyof DeviceEvents, Unsubscribe>();
  /** For what few screens ask for. */
  readonly work = new LaterWork(loadWork, ({ SystemWork }) => new SystemWork(this));
  private isPictureInPictureEnabled = false;

  constructor(private readonly shell: SystemShell) {
    super();
  }

  get pictureInPictureEnabled(): boolean {
    return this.isPictureInPictureEnabled;
  }

  async initialize(): Promise<void> {
    if (mw.configuration.isLauncher) {
      Log.info(TAG, 'initialize: wait for device to be ready');
      await this.waitForPlatform();
      Log.info(TAG, 'initialize: should be ready');
      await this.work.run((work) => work.followDevice());
    }
    this.addSubscription('lowMemoryStateDetected', () => this.notify(NativeNotificationEvent.LowMemoryStateDetected));
    this.addSubscription('playbackStopRequest', () => {
      Log.debug(TAG, 'onPlaybackStopRequest');
      this.notify(NativeNotificationEvent.PlaybackStopRequest);
    });
    if (isMobile) this.followPictureInPicture();
    if (isATV) this.addSubscription('search', (request) => request && answerSearch(request));
    if (reactNativeKeepAliveTaskRequired) {
      this.addSubscription('keepAliveTaskStopRequest', () => {
        Log.debug(TAG, 'onKeepAliveTaskStopRequest');
        this.notify(NativeNotificationEvent.KeepAliveTaskStopRequest);
      });
    }
  }

  uninitialize(): void {
    this.work.end();
    for (const unsubscribe of this.subscriptions.values()) unsubscribe();
    this.subscriptions.clear();
    this.clear();
  }

  /** Listens to the device until `uninitialize`, in place of an earlier listener of that name. */
  addSubscription<Name extends keyof DeviceEvents>(name: Name, listener: Listener<DeviceEvents[Name]>): void {
    this.subscriptions.get(name)?.();
    this.subscriptions.set(name, platformServices.system.on(name, listener));
  }

  waitForPlatform(): Promise<void> {
    return delay(PLATFORM_READY_MS);
  }

  async checkFirstBoot(): Promise<FirstBootAction> {
    if (!mw.configuration.isLauncher || !mw.configuration.firstBootAction) return FirstBootAction.None;
    try {
      return (await platformServices.system.checkFirstBoot()) ? FirstBootAction.DelayedStartup : FirstBootAction.None;
    } catch (error) {
      Log.log(isNotSupportedError(error) ? LogLevel.WARN : LogLevel.ERROR, TAG, 'checkFirstBoot:', error);
      return FirstBootAction.None;
    }
  }

  /** The screen on which the system asked the application to open. */
  async getStartRouteName(): Promise<AppRoutes | undefined> {
    const id = await platformServices.system.getStartScreenId();
    return id ? this.shell.navigationRouteMap.get(id) : undefined;
  }

  /** How the run before this one ended. */
  getNativeExitInfo(): Promise<NativeExitInfo | undefined> {
    return platformServices.system.getNativeExitInfo();
  }

  async initializeNanoCDN(configuration: string): Promise<void> {
    if (!mw.configuration.nanoCDNEnabled) return;
    Log.info(TAG, 'initializeNanoCDN', configuration);
    await platformServices.system.initializeNanoCDN(configuration);
  }

  setNativeActionsBlocked(isBlocked: boolean): void {
    Log.debug(TAG, 'setNativeActionsBlocked', isBlocked);
    this.shell.nativeActionEmitter.setNativeActionsBlocked(isBlocked);
  }

  async closeApp(): Promise<void> {
    refuseInLauncher('closeApp');
    await platformServices.system.closeApp();
  }

  async platformBack(): Promise<void> {
    refuseInLauncher('platformBack');
    await platformServices.system.platformBack();
  }

  startSearchAssistant(): Promise<void> {
    return this.work.run((work) => work.startSearchAssistant());
  }

  getOsSdkTitles(request: Readonly<Record<string, unknown>>): Promise<readonly unknown[]> {
    return this.work.run((work) => work.getOsSdkTitles(request));
  }

  getNativeNotifications(): Promise<readonly NativeNotification[] | undefined> {
    return this.work.run((work) => work.getNativeNotifications());
  }

  invokeNativeNotificationsAction(id: string): Promise<void> {
    return this.work.run((work) => work.invokeNativeNotificationsAction(id));
  }

  dismissNativeNotification(id: string): Promise<void> {
    return this.work.run((work) => work.dismissNativeNotification(id));
  }

  /** The ids of the notifications that the viewer has seen. */
  loadStorageNotifications(): Promise<string[]> {
    return this.work.run((work) => work.loadStorageNotifications());
  }

  markNotificationsAsSeen(notifications: readonly Pick<NativeNotification, 'id'>[]): Promise<void> {
    return this.work.run((work) => work.markNotificationsAsSeen(notifications));
  }

  /** Call it within the viewer's press: a browser opens no tab later. */
  openLink(link: string): Promise<void> {
    boProxy.reporter.notifyUIEvent(UIEvent.ExternalAppOpenTry, link);
    return NativeSystemModule.openNativeApplicationLink(link);
  }

  openAppStore(searchText?: string): Promise<void> {
    return this.work.run((work) => work.openAppStore(searchText));
  }

  openExternalLink(url: string): Promise<void> {
    return NativeSystemModule.openExternalLink(url);
  }

  private followPictureInPicture(): void {
    this.addSubscription('pipModeChangedEvent', (change) => {
      Log.debug(TAG, 'onPipModeChanged:', change.enabled);
      this.isPictureInPictureEnabled = change.enabled;
      this.notify(NativeNotificationEvent.PipModeChangedEvent, change);
    });
    this.addSubscription('pipModeTransitionStartedEvent', (transition) => {
      Log.debug(TAG, 'onPipModeTransitionStarted: transition type:', transition.transitionType);
      this.notify(NativeNotificationEvent.PipModeTransitionStartedEvent, transition);
    });
  }
}

function answerSearch(request: SystemSearchRequest): void {
  import('./search/SystemSearch')
    .then(
      ({ SystemSearch }) => SystemSearch(request),
      (error) => {
        Log.error(TAG, 'The system search was not loaded', error);
        return NativeSystemModule.sendSearchResult(undefined, request.id);
      },
    )
    .catch((error) => Log.error(TAG, 'The system search was not answered', error));
}
