/*
 * Compares the time since the last activity with the timeout of the focused screen, and moves the
 * monitor from Active through SuspectedInactive to Inactive. The state, the last activity and the
 * operator's settings stay in the monitor; this side holds the timers and the timeouts worked out
 * from those settings and the viewer's stored choice. A periodic check raises the suspicion, a
 * second timer gives the viewer time to react, and notifyActivity leads back to Active. No check
 * runs until start has read the timeouts and found one above zero.
 */
import { AppRoutes } from '../../core/AppRoutes';
import type { Unsubscribe } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { Timer } from '../../core/Timer';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { asyncStorage } from '../../platform/asyncStorage';
import { WakeupDetectorEvent } from '../../platform/platformEvents';
import { AsyncStorageKey } from '../../platform/storageKeys';
import type { WakeupDetector } from '../../platform/WakeupDetector';
import type { ZorvanAppState } from '../../platform/zorvanAppState';
import type { InactivityMonitor } from './InactivityMonitor';
import { UserInactivityState } from './inactivityEvents';

const TAG = 'InactivityMonitor';

/**
 * A timeout is noticed at the first check after it has passed, so one of 60 seconds takes effect
 * up to 30 seconds late.
 */
const CHECK_PERIOD_MS = 30 * SECOND_MS;

/**
 * A missing or negative number becomes 0, which means off; 2 minutes become 120,000.
 */
const toMs = (minutes = 0) => Math.max(0, minutes) * MINUTE_MS;

/** Looks at the clock as long as the application is in front. */
export class InactivityWork {
  private readonly inactivityTimer = new Timer(true);
  private readonly userReactionTimer = new Timer();
  /** The viewer's choice for television, read once. */
  private chosenTimeoutMs?: Promise<number | undefined>;
  private timeoutsMs = { other: 0, home: 0, television: 0 };
  private stopFollowingWakeups?: Unsubscribe;
  /**
   * True between start and stop even if no timeout is set and no timer runs, so that a later
   * choice of the viewer can still begin the checks.
   */
  private isWanted = false;

  constructor(
    private readonly monitor: InactivityMonitor,
    private readonly appState: Pick<ZorvanAppState, 'currentState'>,
    private readonly wakeupDetector: WakeupDetector,
  ) {}

  async start(): Promise<void> {
    this.isWanted = true;
    this.timeoutsMs = await this.readTimeouts();
    const isEnabled = Object.values(this.timeoutsMs).some((timeoutMs) => timeoutMs > 0);
    // The wish may have been withdrawn during the read. If the checks already run, only the
    // timeouts are replaced, and no second wake-up listener is added.
    if (!this.isWanted || !isEnabled || this.inactivityTimer.isRunning()) return;
    this.stopFollowingWakeups = this.wakeupDetector.on(WakeupDetectorEvent.Wakeup, () => this.notifyActivity());
    Log.info(TAG, 'start: timeouts in milliseconds', this.timeoutsMs);
    this.inactivityTimer.start(() => this.checkInactivity(), CHECK_PERIOD_MS);
  }

  stop(): void {
    // Comes before the early return, so that a start still waiting for its timeouts gives up.
    this.isWanted = false;
    if (!this.inactivityTimer.isRunning()) return;
    this.stopFollowingWakeups?.();
    Log.info(TAG, 'stop');
    this.userReactionTimer.stop();
    this.inactivityTimer.stop();
  }

  async getStreamingTimeoutInMinutes(): Promise<number> {
    return (await this.readTimeouts()).television / MINUTE_MS;
  }

  /** Zero means never. A choice that can't be stored is not applied either. */
  async setStreamingTimeoutInMinutes(minutes: number): Promise<void> {
    const chosen = Math.max(0, minutes);
    await asyncStorage.setPersistentItem(AsyncStorageKey.StreamingInactivityTimeoutInMinutes, String(chosen));
    this.chosenTimeoutMs = Promise.resolve(toMs(chosen));
    Log.debug(TAG, 'Set new inactivity streaming timeout', chosen);
    // Where the operator has no timeouts, nothing has been looked at until now.
    if (this.isWanted) await this.start();
  }

  notifyActivity(): void {
    // A device that has slept would otherwise count that time, and suspect the viewer who has just woken it.
    this.monitor.lastActivityTimeMs = Date.now();
    Log.info(TAG, 'notifyActivity: user becomes active again');
    this.userReactionTimer.stop();
    this.enter(UserInactivityState.Active);
  }

  /**
   * A chosen 0 stays 0, but an operator's 0 for television falls back to the general timeout: with
   * no choice, 0 for television and 240 in general, television gets 240 minutes.
   */
  private async readTimeouts(): Promise<InactivityWork['timeoutsMs']> {
    // The promise is kept, not its result, so that overlapping callers share one read.
    this.chosenTimeoutMs ??= fetchChosenTimeoutMs();
    const chosenMs = await this.chosenTimeoutMs;
    const { settings } = this.monitor;
    const other = toMs(settings.uiInactivityTimeout);
    return {
      other,
      home: toMs(settings.uiInactivityHomeScreenTimeout),
      television: chosenMs ?? (toMs(settings.uiDefaultStreamingInactivityTimeout) || other),
    };
  }

  private get currentTimeoutMs(): number {
    const { focusedRouteName } = this.monitor;
    if (focusedRouteName === AppRoutes.Home) return this.timeoutsMs.home;
    return focusedRouteName === AppRoutes.Zapper ? this.timeoutsMs.television : this.timeoutsMs.other;
  }

  private checkInactivity(): void {
    // Otherwise each later check would announce the suspicion again and begin the time to react
    // anew.
    if (this.monitor.userInactivityState !== UserInactivityState.Active) return;
    if (this.wakeupDetector.hasJustWokenUp()) {
      Log.debug(TAG, 'Device has just woken up, report activity to reset timers.');
      this.notifyActivity();
      return;
    }
    if (!this.isUserSuspectedInactive()) return;
    Log.info(TAG, 'notifySuspectedInactive: user is suspected of being inactive');
    // Before the event, or a listener that reports activity at once could not stop it.
    this.userReactionTimer.start(() => this.notifyUserInactive(), this.monitor.reactionTimeoutInSeconds * SECOND_MS);
    this.enter(UserInactivityState.SuspectedInactive);
  }

  private isUserSuspectedInactive(): boolean {
    // Without this, a timeout that is off would raise the suspicion at once, since 0 idle
    // milliseconds already reach it.
    if (this.currentTimeoutMs <= 0) return false;
    const idleMs = Date.now() - this.monitor.lastActivityTimeMs;
    Log.info(TAG, `isUserSuspectedInactive: time since last activity ${idleMs / SECOND_MS} seconds`);
    return idleMs >= this.currentTimeoutMs;
  }

  private notifyUserInactive(): void {
    // The state then stays SuspectedInactive, and the checks do nothing more until notifyActivity
    // is called.
    if (this.appState.currentState !== 'active') {
      Log.info(TAG, 'notifyUserInactive: app is not active, skipping');
      return;
    }
    Log.info(TAG, 'notifyUserInactive: no user reaction, inactivating app');
    this.enter(UserInactivityState.Inactive);
  }

  private enter(state: UserInactivityState): void {
    // Set before the event, because a listener that calls reportActivity gets back to Active only
    // if the monitor no longer says Active.
    this.monitor.userInactivityState = state;
    this.monitor.notify(state);
  }
}

async function fetchChosenTimeoutMs(): Promise<number | undefined> {
  try {
    const text = await asyncStorage.getPersistentItem(AsyncStorageKey.StreamingInactivityTimeoutInMinutes);
    const minutes = Number.parseInt(text ?? '', 10);
    // A stored 0 is a choice and is kept; only text without a leading number counts as no choice.
    return Number.isNaN(minutes) ? undefined : toMs(minutes);
  } catch (error) {
    Log.debug(TAG, 'Failed to get inactivity streaming timeout from local storage - got error', error);
    return undefined;
  }
}
