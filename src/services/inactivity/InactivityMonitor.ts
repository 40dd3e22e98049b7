import { AppRoutes } from '../../core/AppRoutes';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { Timer } from '../../core/Timer';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { asyncStorage } from '../../platform/asyncStorage';
import { WakeupDetectorEvent } from '../../platform/platformEvents';
import { AsyncStorageKey } from '../../platform/storageKeys';
import type { WakeupDetector } from '../../platform/WakeupDetector';
import type { ZorvanAppState } from '../../platform/zorvanAppState';
import type { InactivityEvents } from './inactivityEvents';
import { UserInactivityState } from './inactivityEvents';

const TAG = 'InactivityMonitor';

const CHECK_PERIOD_MS = 30 * SECOND_MS;

/** In minutes, except the time to react, which is in seconds. Zero or nothing switches a timeout off. */
export interface InactivitySettings {
  readonly uiInactivityTimeout?: number;
  readonly uiInactivityHomeScreenTimeout?: number;
  readonly uiDefaultStreamingInactivityTimeout?: number;
  readonly uiInactivityReactionTimeout?: number;
}

const notNegative = (value = 0) => Math.max(0, value);

/** Notices that nobody is watching: it first suspects the viewer, and declares them inactive if they don't react. */
export class InactivityMonitor extends EventEmitter<InactivityEvents> {
  private readonly inactivityTimer = new Timer(true);
  private readonly userReactionTimer = new Timer();
  private inactivityTimeoutMs = 0;
  private inactivityHomeScreenTimeoutMs = 0;
  private inactivityStreamingTimeoutMs = 0;
  private reactionTimeoutMs = 0;
  private state = UserInactivityState.Active;
  private lastActivityTimeMs = Date.now();
  private focusedRouteName: string = AppRoutes.Empty;
  private stopFollowingWakeups?: Unsubscribe;

  constructor(
    private readonly appState: Pick<ZorvanAppState, 'currentState'>,
    private readonly wakeupDetector: WakeupDetector,
  ) {
    super();
  }

  get userInactivityState(): UserInactivityState {
    return this.state;
  }

  get inactivityTimeoutInMinutes(): number {
    return this.inactivityTimeoutMs / MINUTE_MS;
  }

  get inactivityHomeScreenTimeoutInMinutes(): number {
    return this.inactivityHomeScreenTimeoutMs / MINUTE_MS;
  }

  get inactivityStreamingTimeoutInMinutes(): number {
    return this.inactivityStreamingTimeoutMs / MINUTE_MS;
  }

  get reactionTimeoutInSeconds(): number {
    return this.reactionTimeoutMs / SECOND_MS;
  }

  /** Sets the timeouts. The checks begin with `start`. */
  async initialize(settings: InactivitySettings): Promise<void> {
    this.inactivityTimeoutMs = notNegative(settings.uiInactivityTimeout) * MINUTE_MS;
    this.inactivityHomeScreenTimeoutMs = notNegative(settings.uiInactivityHomeScreenTimeout) * MINUTE_MS;
    this.reactionTimeoutMs = notNegative(settings.uiInactivityReactionTimeout) * SECOND_MS;
    this.inactivityStreamingTimeoutMs = (await fetchChosenTimeoutMs()) ?? this.getDefaultStreamingTimeoutMs(settings);
  }

  uninitialize(): void {
    this.stop();
  }

  start(): void {
    if (!this.isEnabled || this.inactivityTimer.isRunning()) return;
    this.stopFollowingWakeups = this.wakeupDetector.on(WakeupDetectorEvent.Wakeup, () => this.notifyActivity());
    const lines = [
      'start:',
      `inactivity timeout ${this.inactivityTimeoutInMinutes} minutes,`,
      `inactivity home screen timeout ${this.inactivityHomeScreenTimeoutInMinutes} minutes,`,
      `inactivity streaming timeout ${this.inactivityStreamingTimeoutInMinutes} minutes,`,
      `reaction timeout ${this.reactionTimeoutInSeconds} seconds`,
    ];
    Log.info(TAG, lines.join('\n'));
    this.inactivityTimer.start(() => this.checkInactivity(), CHECK_PERIOD_MS);
  }

  stop(): void {
    if (!this.inactivityTimer.isRunning()) return;
    this.stopFollowingWakeups?.();
    Log.info(TAG, 'stop');
    this.userReactionTimer.stop();
    this.inactivityTimer.stop();
  }

  /** Called at every key press and mouse move. */
  reportActivity(): void {
    this.lastActivityTimeMs = Date.now();
    if (this.isEnabled && this.state !== UserInactivityState.Active) this.notifyActivity();
  }

  setFocusedRouteName(routeName: string): void {
    Log.debug(TAG, 'setFocusedRouteName: routeName', routeName);
    this.focusedRouteName = routeName;
  }

  /** Zero means never. A choice that can't be stored is not applied either. */
  async setStreamingInactivityTimeoutInMinutes(minutes: number): Promise<void> {
    const chosen = notNegative(minutes);
    try {
      await asyncStorage.setPersistentItem(AsyncStorageKey.StreamingInactivityTimeoutInMinutes, String(chosen));
      this.inactivityStreamingTimeoutMs = chosen * MINUTE_MS;
      Log.debug(TAG, 'Set new inactivity streaming timeout', this.inactivityStreamingTimeoutMs);
    } catch (error) {
      Log.error(TAG, 'Failed to set inactivity streaming timeout in local storage - got error', error);
    }
  }

  private get isEnabled(): boolean {
    return (
      this.inactivityTimeoutMs > 0 || this.inactivityHomeScreenTimeoutMs > 0 || this.inactivityStreamingTimeoutMs > 0
    );
  }

  private get currentTimeoutMs(): number {
    if (this.focusedRouteName === AppRoutes.Home) return this.inactivityHomeScreenTimeoutMs;
    if (this.focusedRouteName === AppRoutes.Zapper) return this.inactivityStreamingTimeoutMs;
    return this.inactivityTimeoutMs;
  }

  private getDefaultStreamingTimeoutMs(settings: InactivitySettings): number {
    const defaultMs = notNegative(settings.uiDefaultStreamingInactivityTimeout) * MINUTE_MS;
    if (defaultMs > 0) {
      Log.debug(TAG, 'Got default inactivity streaming timeout', defaultMs);
      return defaultMs;
    }
    const genericMs = this.inactivityTimeoutMs;
    Log.debug(TAG, 'Fallbacking to generic inactivity timeout for inactivity streaming timeout', genericMs);
    return genericMs;
  }

  private checkInactivity(): void {
    if (!this.isEnabled || this.state !== UserInactivityState.Active) return;
    if (this.wakeupDetector.hasJustWokenUp()) {
      Log.debug(TAG, 'Device has just woken up, report activity to reset timers.');
      this.notifyActivity();
      return;
    }
    Log.debug(TAG, 'checkInactivity');
    if (!this.isUserSuspectedInactive()) return;
    Log.info(TAG, 'notifySuspectedInactive: user is suspected of being inactive');
    // Before the event, or a listener that reports activity at once could not stop it.
    this.userReactionTimer.start(() => this.notifyUserInactive(), this.reactionTimeoutMs);
    this.enter(UserInactivityState.SuspectedInactive);
  }

  private isUserSuspectedInactive(): boolean {
    if (this.currentTimeoutMs <= 0) return false;
    const idleMs = Date.now() - this.lastActivityTimeMs;
    Log.info(TAG, `isUserSuspectedInactive: time since last activity ${idleMs / SECOND_MS} seconds`);
    return idleMs >= this.currentTimeoutMs;
  }

  private notifyUserInactive(): void {
    if (this.appState.currentState !== 'active') {
      Log.info(TAG, 'notifyUserInactive: app is not active, skipping');
      return;
    }
    Log.info(TAG, 'notifyUserInactive: no user reaction, inactivating app');
    this.enter(UserInactivityState.Inactive);
  }

  private notifyActivity(): void {
    // A device that has slept would otherwise count that time, and suspect the viewer who has just woken it.
    this.lastActivityTimeMs = Date.now();
    Log.info(TAG, 'notifyActivity: user becomes active again');
    this.userReactionTimer.stop();
    this.enter(UserInactivityState.Active);
  }

  private enter(state: UserInactivityState): void {
    this.state = state;
    this.notify(state);
  }
}

async function fetchChosenTimeoutMs(): Promise<number | undefined> {
  try {
    const text = await asyncStorage.getPersistentItem(AsyncStorageKey.StreamingInactivityTimeoutInMinutes);
    const minutes = Number.parseInt(text ?? '', 10);
    if (Number.isNaN(minutes)) return undefined;
    const chosenMs = notNegative(minutes) * MINUTE_MS;
    Log.debug(TAG, 'Got inactivity streaming timeout from local storage', chosenMs);
    return chosenMs;
  } catch (error) {
    Log.debug(TAG, 'Failed to get inactivity streaming timeout from local storage - got error', error);
    return undefined;
  }
}
