import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { MINUTE_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import { isLiveEvent } from '../../model/media/guards';
import type { LiveEventObject } from '../../model/media/LiveEventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlaybackStopReason } from '../../model/media/mediaTypes';
import { platformServices } from '../../platform/platformServices';
import { PlayerViews } from '../../playback/PlayerViews';
import { PlayerEvent } from '../../playback/playerEvents';
import type { MediaPlayerParams } from '../../ui/frame/navigation/AppRouteParams';
import { fetchMediaToPlay } from './fetchMediaToPlay';
import { unlock } from './launcher/unlock';
import { PlaybackRestoreScheduler, PlaybackRestoreState } from './tune/PlaybackRestoreScheduler';
import { tuneQueue } from './tune/TuneQueue';

const TAG = 'Viewing';

/** A live event rarely lasts as long as planned to the minute. */
const CLOSE_TO_END_MS = 5 * MINUTE_MS;

export interface ViewingState {
  readonly media: MediaObject;
  readonly isReady?: boolean;
  readonly isBuffering?: boolean;
  readonly isBlocked?: boolean;
  readonly hasEnded?: boolean;
  /** It can't be watched any more, or not by this viewer, who had better be led back. */
  readonly isOver?: boolean;
  /** The stream of a live event broke off so late that it won't come back. */
  readonly hasEndedEarly?: boolean;
  readonly error?: MWError;
  /** Whether it comes back by itself after an error. */
  readonly restoreState?: PlaybackRestoreState;
}

/** As the launcher has found it out. */
export type Wish = Pick<MediaPlayerParams, 'position' | 'contentLocation' | 'fullScreen'>;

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

  constructor(
    private readonly source: MediaObject,
    private readonly wish: Wish = {},
  ) {
    super();
    this.state = { media: source };
  }

  getState(): ViewingState {
    return this.state;
  }

  start(): void {
    const player = mw.players.main;
    this.cleanups.push(
      player.on(PlayerEvent.Ready, () => this.onReady()),
      player.on(PlayerEvent.Buffering, () => this.update({ isBuffering: true })),
      player.on(PlayerEvent.Buffered, () => this.update({ isBuffering: false })),
      player.on(PlayerEvent.MediaUpdate, () => this.update({ media: player.getCurrentMedia() ?? this.state.media })),
      player.on(PlayerEvent.BlockedByParentalControl, ({ blocked }) => this.update({ isBlocked: blocked })),
      player.on(PlayerEvent.EndOfContent, () => this.update({ hasEnded: true })),
      player.on(PlayerEvent.Error, (error) => this.fail(error)),
      platformServices.lifecycle.onStateChange((state) => state !== 'active' && this.pause()),
      platformServices.network.addEventListener(({ isConnected }) => isConnected && this.state.error && this.begin()),
      mw.bo.on(BackOfficeEvent.LoginSessionRenewed, () => this.renew()),
      this.restorer.on('stateChange', (restoreState) => this.update({ restoreState })),
    );
    const { source } = this;
    if (isLiveEvent(source)) this.cleanups.push(startTimer(getTimeLeftMs(source), () => this.close()));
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

  private begin(): void {
    this.restorer.reset();
    this.load();
  }

  /** Until it plays, the viewer goes on seeing the error. */
  private load(error?: MWError): void {
    const attempt = ++this.attempt;
    const isWanted = () => attempt === this.attempt;
    const { media, restoreState } = this.state;
    this.state = { media, restoreState, error };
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
    // It was on its way when the viewer left the application.
    if (platformServices.lifecycle.getState() !== 'active') this.pause();
  }

  private async fetchAndStart(isWanted: () => boolean): Promise<void> {
    const { position: wished, contentLocation } = this.wish;
    const isWhole = this.attempt === 1 && wished !== undefined;
    const media = isWhole ? this.source : await this.fetchMedia();
    if (!isWanted()) return;
    this.update({ media, isBlocked: media.isBlocked() });
    if (this.state.isBlocked) return this.unlock(isWanted);
    const bookmark = media.isPartiallyViewed() ? media.bookmark : undefined;
    // The beginning is where the stream says.
    const position = (this.resumePosition ?? wished ?? bookmark) || undefined;
    // Its failure arrives as an event.
    const parameters = {
      position,
      contentLocation,
      ...(this.isResumedPaused && { playRate: 0 }),
    };
    tuneQueue.tune(media, PlayerViews.Fullscreen, { parameters, retune: true });
  }

  private async unlock(isWanted: () => boolean): Promise<void> {
    const { media } = this.state;
    const mayWatch = await unlock(media).then(
      () => true,
      () => false,
    );
    if (!isWanted()) return;
    if (!mayWatch) this.close();
    else if (!media.isBlocked()) this.begin();
  }

  private close(): void {
    this.stop(PlaybackStopReason.UserAction);
    this.update({ isOver: true });
  }

  private fetchMedia(): Promise<MediaObject> {
    return fetchMediaToPlay(this.resumePosition === undefined ? this.source : this.state.media);
  }

  private pause(): void {
    const player = mw.players.main;
    if (!player.getPlaybackLimitations().allowPause) return;
    player.changeParameters({ playRate: 0 }).catch((error: unknown) => Log.warn(TAG, 'Could not pause', error));
  }

  private fail(error: MWError): void {
    this.keepPlace();
    this.update({ error });
    // A stream that shows nothing must not hold one of the customer's places.
    this.stop(PlaybackStopReason.Error);
    this.restorer.onPlayerError(error);
    const { media, restoreState } = this.state;
    if (restoreState !== PlaybackRestoreState.Waiting || !isLiveEvent(media)) return;
    if (getTimeLeftMs(media) > CLOSE_TO_END_MS) return;
    this.restorer.reset();
    this.update({ hasEndedEarly: true });
  }

  private keepPlace(): void {
    const { isReady, error } = this.state;
    if (!isReady || error) return;
    const player = mw.players.main;
    this.resumePosition = player.getBookmarkPosition();
    this.isResumedPaused = player.getParameters().playRate === 0;
  }

  private stop(reason: PlaybackStopReason): void {
    this.attempt++;
    tuneQueue.stop(PlayerViews.Fullscreen, reason).catch((error: unknown) => Log.info(TAG, error));
  }

  private update(change: Partial<ViewingState>): void {
    this.state = { ...this.state, ...change };
    this.notify('change');
  }
}

function getTimeLeftMs({ end }: LiveEventObject): number {
  return end.getTime() - Date.now();
}
