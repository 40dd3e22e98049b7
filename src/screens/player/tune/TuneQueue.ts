import { CancelResponse } from '../../../core/cancellation';
import type { DelegatedPromise } from '../../../core/delegatedPromise';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { doNothing } from '../../../core/stableDefaults';
import { isChannel } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PlaybackStopReason } from '../../../model/media/mediaTypes';
import type { Player } from '../../../playback/Player';
import type { PlayerViews } from '../../../playback/PlayerViews';
import { isPreviewView } from '../../../playback/PlayerViews';
import { isBackgroundPlaybackAllowed } from './isBackgroundPlaybackAllowed';
import type { TuneCallback, TuneRequest, TuneRequestParameters } from './TuneRequest';
import { isTuneRequestEqual, TuneRequestState } from './TuneRequest';

const TAG = 'TuneQueue';

interface Turn {
  readonly request: TuneRequest;
  /** Ends the wait for it. The player itself is told by what comes next. */
  readonly giveUp: () => void;
  isGivenUp: boolean;
}

type TunedPlayer = Pick<
  Player,
  | 'start'
  | 'stop'
  | 'restart'
  | 'switchPlayerView'
  | 'changeParameters'
  | 'isPlayerInitialized'
  | 'getCurrentMedia'
  | 'getPlayerViewId'
  | 'playbackStartTime'
  | 'isPCBlocked'
>;

/**
 * The gate through which screens play on the main player. One request is processed and one waits: the newest, which also
 * ends a start of something else that is still under way. Announces each state of each request.
 */
export class TuneQueue extends EventEmitter<Record<TuneRequestState, [TuneRequest]>> {
  /** The one that was accepted last, until a screen stops the player. */
  lastRequest: TuneRequest | undefined;
  private isLastRequestOpen = false;
  private pending: TuneRequest | undefined;
  private processing: Turn | undefined;
  private idle: DelegatedPromise<void> | undefined;
  private readonly viewsToStop = new Set<PlayerViews>();

  constructor(private readonly getPlayer: () => TunedPlayer) {
    super();
  }

  /** From the acceptance of `lastRequest` until its end. */
  get tuning(): boolean {
    return this.isLastRequestOpen;
  }

  tune(
    media: MediaObject | undefined,
    playerView: PlayerViews,
    parameters: TuneRequestParameters = {},
    callback: TuneCallback = doNothing,
  ): void {
    if (!media) return;
    const request: TuneRequest = { media, playerView, parameters, callback };
    const { processing } = this;
    if (processing && !processing.isGivenUp && isTuneRequestEqual(processing.request, request)) {
      this.resolve(request, TuneRequestState.Rejected);
      return;
    }
    this.pending = request;
    this.viewsToStop.delete(playerView);
    this.resolve(request, TuneRequestState.Accepted);
    if (!this.idle) void this.processAll();
    else if (processing && !processing.request.media.equals(media)) processing.giveUp();
  }

  /** Resolves when nothing is processed and nothing waits. */
  async awaitPendingTunes(): Promise<void> {
    await this.idle?.promise;
  }

  /**
   * Stops what plays or is about to play in that view. What has been asked for in another one goes on; so does the
   * channel that the next screen shows too.
   */
  async stop(playerView: PlayerViews, reason = PlaybackStopReason.UserAction): Promise<void> {
    if (this.pending?.playerView === playerView) this.pending = undefined;
    if (this.processing?.request.playerView === playerView) this.processing.giveUp();
    if (this.lastRequest?.playerView === playerView) {
      this.lastRequest = undefined;
      this.isLastRequestOpen = false;
    }
    this.viewsToStop.add(playerView);
    // The next screen comes in the same task, and takes the picture over.
    await Promise.resolve();
    if (this.viewsToStop.delete(playerView)) await this.getPlayer().stop(reason, playerView);
  }

  /** The screen shows its picture in another place, and with it what is on its way there. */
  async switchView(from: PlayerViews, to: PlayerViews): Promise<void> {
    for (const request of [this.pending, this.processing?.request, this.lastRequest]) {
      if (request?.playerView === from) request.playerView = to;
    }
    await this.getPlayer().switchPlayerView(to, { allowPictureInPicture: isBackgroundPlaybackAllowed(to) });
  }

  private async processAll(): Promise<void> {
    this.idle = createDelegatedPromise();
    // What was given up may still be on its way, and then what the player shows is about to end.
    let mustStart = false;
    while (this.pending) {
      const request = this.pending;
      this.pending = undefined;
      const end = createDelegatedPromise<never>();
      const turn: Turn = {
        request,
        isGivenUp: false,
        giveUp: () => {
          turn.isGivenUp = true;
          end.delegate.reject(new CancelResponse('A newer request came'));
        },
      };
      this.processing = turn;
      const [outcome] = await Promise.allSettled([Promise.race([this.process(request, mustStart), end.promise])]);
      this.processing = undefined;
      mustStart = turn.isGivenUp;
      if (outcome.status === 'fulfilled') this.resolve(request, outcome.value);
      else this.resolve(request, TuneRequestState.Completed, outcome.reason);
    }
    this.idle.delegate.resolve();
    this.idle = undefined;
  }

  private async process(request: TuneRequest, mustStart: boolean): Promise<TuneRequestState> {
    const { media, playerView } = request;
    const { parameters = {}, restart, retune = mustStart } = request.parameters;
    const player = this.getPlayer();
    const allowPictureInPicture = isBackgroundPlaybackAllowed(playerView);
    if (isChannel(media) && !media.isAvailableByPolicy) {
      await player.stop();
      Log.info(TAG, 'Channel is blocked by policy:', media.id);
      return TuneRequestState.UnavailableByPolicy;
    }
    if (restart && player.isPlayerInitialized()) {
      await player.restart();
    } else if (!retune && isWatching(player, media)) {
      const { storageTag = '' } = parameters;
      // A preview has a sound of its own.
      const sound = isPreviewView(player.getPlayerViewId()) && { storageTag };
      if (player.getPlayerViewId() !== playerView)
        await player.switchPlayerView(playerView, { allowPictureInPicture, ...sound });
      // Where it was started from is that of the first start.
      const { contentLocation: _, ...change } = parameters;
      await player.changeParameters(change);
    } else {
      await player.start(playerView, media, { ...parameters, allowPictureInPicture });
    }
    return TuneRequestState.Completed;
  }

  private resolve(request: TuneRequest, state: TuneRequestState, error?: unknown): void {
    if (state === TuneRequestState.Accepted) {
      this.lastRequest = request;
      this.isLastRequestOpen = true;
    } else if (request === this.lastRequest) {
      this.isLastRequestOpen = false;
    }
    request.callback(state, request, error);
    this.notify(state, request);
  }
}

/** Its picture can be taken over as it is. Not so a channel that shows nothing: why, it has told to the screen before. */
function isWatching(player: TunedPlayer, media: MediaObject): boolean {
  const hasPicture = player.isPlayerInitialized() && player.playbackStartTime !== undefined && !player.isPCBlocked;
  return hasPicture && media.equals(player.getCurrentMedia());
}

export const tuneQueue = new TuneQueue(() => mw.players.main);
