import { EventEmitter } from '../../../core/EventEmitter';
import type { MWError } from '../../../core/errors';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorReasonType, MWErrorType } from '../../../core/errorTypes';
import { fieldsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { spreadOut } from '../../../platform/AutoRetry';

export enum PlaybackRestoreState {
  Idle = 0,
  /** For the next attempt. */
  Waiting = 1,
  /** Until the player is ready, or has failed again. */
  Restoring = 2,
  /** There were as many attempts as the operator allows. */
  Finished = 3,
}

/** Time mends none of these, unless the household plays too much. A lost network tells by itself when it is back. */
const IGNORED_ERRORS = [
  MWErrorType.NetworkNoConnection,
  MWErrorType.NativePlayerErrorToLogOnly,
  MWErrorType.NativePlayerResolutionUnavailable,
  MWErrorType.NativePlayerUnknownPlayerPosition,
  MWErrorType.PlaybackSessionContentNotPlayable,
  MWErrorType.PlaybackEntitlementIssue,
  MWErrorType.PlaybackChannelNotAllowed,
  MWErrorType.DeviceRevokedError,
  MWErrorType.NotSupported,
];

/** Another device of the household may stop at any time. */
const FULL_HOUSEHOLD: readonly unknown[] = [
  MWErrorReasonType.PellagonCPLLimitReached,
  MWErrorReasonType.PellagonCPLOutOfHomeStreamLimitReached,
  MWErrorReasonType.PellagonCPLChannelStreamLimitReached,
  MWErrorReasonType.PellagonCPLProductStreamLimitReached,
  MWErrorReasonType.PellagonCPLServiceDomainStreamLimitReached,
];

function isForTimeToMend(error: MWError): boolean {
  return !isErrorOfType(error, ...IGNORED_ERRORS) || FULL_HOUSEHOLD.includes(fieldsOf(error.extra).reasonType);
}

/** Starts a playback that has failed again, and again, after a while each time. */
export class PlaybackRestoreScheduler extends EventEmitter<{ stateChange: [PlaybackRestoreState] }> {
  private state = PlaybackRestoreState.Idle;
  private attempts = 0;
  private cancelAttempt: (() => void) | undefined;

  constructor(private readonly restore: () => void) {
    super();
  }

  getState(): PlaybackRestoreState {
    return this.state;
  }

  /** One failure may arrive in several ways: while an attempt is waited for, all others are the same one. */
  onPlayerError(error: MWError): void {
    const { Waiting, Restoring, Finished } = PlaybackRestoreState;
    if (!isForTimeToMend(error) || this.state === Waiting || this.state === Finished) return;
    const { playbackRetryDelayInSeconds, playbackRetryLimit } = mw.configuration;
    if (playbackRetryLimit > 0 && this.attempts >= playbackRetryLimit) {
      this.setState(Finished);
      return;
    }
    this.attempts += 1;
    this.cancelAttempt = startTimer(spreadOut(playbackRetryDelayInSeconds * SECOND_MS), () => {
      Log.info('PlaybackRestore', 'Attempt', this.attempts);
      this.setState(Restoring);
      this.restore();
    });
    this.setState(Waiting);
  }

  /** It plays, or the viewer has gone on to something else. */
  reset(): void {
    this.cancelAttempt?.();
    this.attempts = 0;
    this.setState(PlaybackRestoreState.Idle);
  }

  private setState(state: PlaybackRestoreState): void {
    if (state === this.state) return;
    this.state = state;
    this.notify('stateChange', state);
  }
}
