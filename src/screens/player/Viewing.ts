import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { debounce } from '../../core/timers';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlaybackStopReason } from '../../model/media/mediaTypes';
import { platformServices } from '../../platform/platformServices';
import { PlayerViews } from '../../playback/PlayerViews';
import type { ParameterChange, PlaybackLimitations } from '../../playback/playbackRecords';
import { PlayerEvent } from '../../playback/playerEvents';
import type { MediaPlayerParams } from '../../ui/frame/navigation/AppRouteParams';
import { fetchMediaToPlay } from './fetchMediaToPlay';
import { PlaybackRestoreScheduler } from './tune/PlaybackRestoreScheduler';
import { playerManager } from './tune/PlayerManager';

const TAG = 'Viewing';

/** Steps that follow each other more closely than this are on the way to somewhere else. */
const SEEK_REST_MS = 600;
const UNKNOWN_PROGRESS = { position: 0, duration: 0, isPaused: false, limitations: {} };

export interface ViewingState {
  readonly media: MediaObject;
  readonly isReady?: boolean;
  readonly isBuffering?: boolean;
  readonly isBlocked?: boolean;
  readonly hasEnded?: boolean;
  readonly error?: MWError;
  /** In seconds, like the duration and the target. During an advertisement they are those of the advertisement. */
  readonly position: number;
  readonly duration: number;
  /** Where the viewer is heading. */
  readonly target?: number;
  readonly isPaused: boolean;
  readonly limitations: PlaybackLimitations;
}

/** As the launcher has found it out. */
export type Wish = Pick<MediaPlayerParams, 'position' | 'unlocked' | 'contentLocation'>;

/** Plays one item on the whole screen, from its bookmark to its end. Started again, it goes on where it was. */
export class Viewing extends EventEmitter<{ change: [] }> {
  private state: ViewingState;
  private attempt = 0;
  /** Where the stream ended before its time. The bookmark may not have reached the back office then. */
  private resumePosition: number | undefined;
  /** It must not go on by itself for a viewer who has left it paused. */
  private isResumedPaused = false;
  private readonly restorer = new PlaybackRestoreScheduler(() => this.load(this.state.error));
  private readonly cleanups: Unsubscribe[] = [];
  private readonly seekSoon = debounce(() => this.seek(), SEEK_REST_MS);

  constructor(
    private readonly source: MediaObject,
    private readonly wish: Wish = {},
  ) {
    super();
    this.state = { ...UNKNOWN_PROGRESS, media: source };
  }

  getState(): ViewingState {
    return this.state;
  }

  start(): void {
    const player = mw.players.main;
    const follow = () => this.followPlayer();
    this.cleanups.push(
      player.on(PlayerEvent.Ready, () => this.onReady()),
      player.on(PlayerEvent.Buffering, () => this.update({ isBuffering: true })),
      player.on(PlayerEvent.Buffered, () => this.update({ isBuffering: false })),
      player.on(PlayerEvent.PositionChanged, follow),
      player.on(PlayerEvent.ParametersChanged, follow),
      player.on(PlayerEvent.PlaybackLimitationsChanged, follow),
      player.on(PlayerEvent.BlockedByParentalControl, ({ blocked }) => this.update({ isBlocked: blocked })),
      player.on(PlayerEvent.EndOfContent, () => this.update({ hasEnded: true })),
      player.on(PlayerEvent.Error, (error) => this.fail(error)),
      platformServices.lifecycle.onStateChange((state) => state !== 'active' && this.setPaused(true)),
      platformServices.network.addEventListener(({ isConnected }) => isConnected && this.state.error && this.begin()),
      mw.bo.on(BackOfficeEvent.LoginSessionRenewed, () => this.renew()),
    );
    this.begin();
  }

  dispose(): void {
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.restorer.reset();
    this.keepPlace();
    this.stop(PlaybackStopReason.UserAction);
  }

  /** Once more, after a failure. */
  play(): void {
    this.isResumedPaused = false;
    this.begin();
  }

  setPaused(isPaused: boolean): void {
    if (!isPaused || this.state.limitations.allowPause) this.change({ playRate: isPaused ? 0 : 1 });
  }

  /** Steps add up, and the stream moves once they rest. */
  step(seconds: number): void {
    this.aim((this.state.target ?? this.state.position) + seconds);
    this.seekSoon();
  }

  /** Shows where `seek` would go. */
  aim(wanted: number): void {
    const { position, duration, limitations } = this.state;
    if (!(wanted > position ? limitations.allowSkipForward : limitations.allowSkipBackward)) return;
    this.seekSoon.abort();
    this.update({ target: Math.max(0, Math.min(wanted, duration)) });
  }

  seek(): void {
    const { target } = this.state;
    if (target === undefined) return;
    this.change({ position: target });
    this.update({ position: target, target: undefined });
  }

  private begin(): void {
    this.restorer.reset();
    this.load();
  }

  /** Until it plays, the viewer goes on seeing the error. */
  private load(error?: MWError): void {
    const attempt = ++this.attempt;
    const isWanted = () => attempt === this.attempt;
    this.state = { ...UNKNOWN_PROGRESS, media: this.state.media, error };
    this.notify('change');
    this.fetchAndStart(isWanted).catch((failure: unknown) => {
      if (isWanted()) this.fail(MWError.fromUnknown(failure));
    });
  }

  /** The stream belongs to a session that is over. */
  private renew(): void {
    if (!this.state.isReady) return;
    this.keepPlace();
    this.begin();
  }

  private onReady(): void {
    this.restorer.reset();
    this.update({ isReady: true, error: undefined });
  }

  private async fetchAndStart(isWanted: () => boolean): Promise<void> {
    const { position: wished, unlocked: forcePCUnlock = false, contentLocation } = this.wish;
    const isWhole = this.attempt === 1 && wished !== undefined;
    const media = isWhole ? this.source : await this.fetchMedia();
    if (!isWanted()) return;
    this.update({ media, isBlocked: !forcePCUnlock && media.isBlocked() });
    if (this.state.isBlocked) return;
    const bookmark = media.isPartiallyViewed() ? media.bookmark : undefined;
    // The beginning is where the stream says.
    const position = (this.resumePosition ?? wished ?? bookmark) || undefined;
    // Its failure arrives as an event.
    const parameters = { position, forcePCUnlock, contentLocation, ...(this.isResumedPaused && { playRate: 0 }) };
    playerManager.tune(media, PlayerViews.Fullscreen, { parameters, retune: true });
  }

  private fetchMedia(): Promise<MediaObject> {
    return fetchMediaToPlay(this.resumePosition === undefined ? this.source : this.state.media);
  }

  private followPlayer(): void {
    const player = mw.players.main;
    if (!player.isPlayerInitialized()) return;
    const { position = 0, duration, endPosition, playRate } = player.getParameters();
    const limitations = player.getPlaybackLimitations();
    this.update({
      media: player.getCurrentMedia() ?? this.state.media,
      position,
      duration: duration || endPosition,
      isPaused: playRate === 0,
      limitations,
      // A seek that was begun before an advertisement would lead out of it.
      target: limitations.allowSkipForward || limitations.allowSkipBackward ? this.state.target : undefined,
    });
  }

  private change(change: ParameterChange): void {
    mw.players.main.changeParameters(change).catch((error: unknown) => Log.warn(TAG, 'Could not apply', change, error));
  }

  private fail(error: MWError): void {
    this.keepPlace();
    this.update({ error });
    // A stream that shows nothing must not hold one of the customer's places.
    this.stop(PlaybackStopReason.Error);
    this.restorer.onPlayerError(error);
  }

  private keepPlace(): void {
    const { isReady, error, isPaused } = this.state;
    if (!isReady || error) return;
    this.resumePosition = mw.players.main.getBookmarkPosition();
    this.isResumedPaused = isPaused;
  }

  private stop(reason: PlaybackStopReason): void {
    this.attempt++;
    this.seekSoon.abort();
    playerManager.stop(PlayerViews.Fullscreen, reason).catch((error: unknown) => Log.info(TAG, error));
  }

  private update(change: Partial<ViewingState>): void {
    this.state = { ...this.state, ...change };
    this.notify('change');
  }
}
