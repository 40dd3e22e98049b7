import { AppRoutes } from '../../core/AppRoutes';
import { EventEmitter } from '../../core/EventEmitter';
import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import type { WakeupDetector } from '../../platform/WakeupDetector';
import type { ZorvanAppState } from '../../platform/zorvanAppState';
import type { InactivityEvents } from './inactivityEvents';
import { UserInactivityState } from './inactivityEvents';

/** Nobody falls asleep sooner, and by then the first screen stands. */
const START_AFTER_MS = 30 * SECOND_MS;

const loadWork = laterCode(() => import('./InactivityWork'));

/** In minutes, except the time to react, which is in seconds. Zero or nothing switches a timeout off. */
export interface InactivityTimeouts {
  readonly uiInactivityTimeout?: number;
  readonly uiInactivityHomeScreenTimeout?: number;
  readonly uiDefaultStreamingInactivityTimeout?: number;
  readonly uiInactivityReactionTimeout?: number;
}

/** Notices that nobody is watching: it first suspects the viewer, and declares them inactive if they don't react. */
export class InactivityMonitor extends EventEmitter<InactivityEvents> {
  userInactivityState = UserInactivityState.Active;
  lastActivityTimeMs = Date.now();
  /** Of a remote control's or a keyboard's, also while it is held. */
  lastKeyTimeMs = 0;
  focusedRouteName: string = AppRoutes.Empty;
  settings: InactivityTimeouts = {};
  readonly work = new LaterWork(
    loadWork,
    ({ InactivityWork }) => new InactivityWork(this, this.appState, this.wakeupDetector),
  );
  private cancelStart?: () => void;

  constructor(
    private readonly appState: Pick<ZorvanAppState, 'currentState'>,
    private readonly wakeupDetector: WakeupDetector,
  ) {
    super();
  }

  get reactionTimeoutInSeconds(): number {
    return Math.max(0, this.settings.uiInactivityReactionTimeout ?? 0);
  }

  /** Sets the timeouts. The checks begin with `start`. */
  initialize(settings: InactivityTimeouts): void {
    this.settings = settings;
  }

  uninitialize(): void {
    this.stop();
    this.work.end();
  }

  start(): void {
    this.cancelStart ??= startTimer(START_AFTER_MS, () => {
      this.work
        .run((work) => work.start())
        .catch((error: unknown) => Log.error('InactivityMonitor', 'Nobody will be found asleep', error));
    });
  }

  stop(): void {
    this.cancelStart?.();
    this.cancelStart = undefined;
    void this.work.tell((work) => work.stop());
  }

  /** Called at every key press and mouse move. */
  reportActivity(): void {
    this.lastActivityTimeMs = Date.now();
    if (this.userInactivityState !== UserInactivityState.Active) this.work.current?.notifyActivity();
  }

  setFocusedRouteName(routeName: string): void {
    this.focusedRouteName = routeName;
  }
}
