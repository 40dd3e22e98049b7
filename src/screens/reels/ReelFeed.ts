import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { MediaObject } from '../../model/media/MediaObject';
import { platformServices } from '../../platform/platformServices';
import { PlayerViews } from '../../playback/PlayerViews';
import { PlayerEvent } from '../../playback/playerEvents';
import { switchPlayPause } from '../../playback/switchPlayPause';
import { ports } from '../../ui/frame/ports';
import { mayPlay } from '../player/tune/mayPlay';
import type { PlaybackStatus } from '../player/tune/SteadyPlayback';
import { SteadyPlayback } from '../player/tune/SteadyPlayback';
import type { TuneRequestParameters } from '../player/tune/TuneRequest';

const TAG = 'ReelFeed';

export interface ReelFeedState {
  /** The reel that plays, or would if it could. */
  readonly index: number;
  readonly status: PlaybackStatus;
  readonly isPaused: boolean;
}

/** Plays the reel that the viewer has swiped to, over and over, while the feed is in front. */
export class ReelFeed extends EventEmitter<{ change: [] }> {
  private state: ReelFeedState;
  private readonly cleanups: Unsubscribe[] = [];
  private readonly playback = new SteadyPlayback(PlayerViews.Reel, {
    restore: () => this.play({ retune: true }),
    retry: () => this.begin(),
  });

  constructor(
    private readonly findReel: (index: number) => MediaObject | undefined,
    index = 0,
  ) {
    super();
    this.state = { index, status: {}, isPaused: false };
  }

  getState(): ReelFeedState {
    return this.state;
  }

  start(): void {
    const { playback } = this;
    const pauseForNobody = () => mayPlay() || playback.pause();
    this.cleanups.push(
      playback.on('change', () => this.update({ status: playback.status })),
      playback.onNews(PlayerEvent.EndOfContent, () => this.repeat()),
      playback.onNews(PlayerEvent.ParametersChanged, ({ playRate }) => {
        if (playRate !== undefined) this.update({ isPaused: playRate === 0 });
      }),
      // It may have been on its way when the viewer left the application.
      playback.on('ready', pauseForNobody),
      platformServices.lifecycle.onStateChange(pauseForNobody),
    );
    playback.start();
    this.begin();
  }

  /** Started again, it goes on where it was. */
  dispose(): void {
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.playback.dispose();
    this.update({ status: {} });
  }

  show(index: number): void {
    if (index === this.state.index) return;
    this.end(index);
    if (this.cleanups.length > 0) this.begin();
  }

  /** Pauses it or plays on. What doesn't play yet starts, once the viewer has opened it if it is locked. */
  async press(): Promise<void> {
    const { reel, state } = this;
    if (reel?.isBlocked()) {
      if (await ports.unlock(reel)) this.begin();
    } else if (state.status.error) {
      this.begin();
    } else if (state.status.isReady) {
      switchPlayPause(TAG, mw.players.main);
    }
  }

  setPaused(isPaused: boolean): void {
    if (this.state.status.isReady && isPaused !== this.state.isPaused) switchPlayPause(TAG, mw.players.main);
  }

  private get reel(): MediaObject | undefined {
    return this.findReel(this.state.index);
  }

  private begin(): void {
    if (!this.reel || this.reel.isBlocked()) return;
    this.playback.begin();
    this.play();
  }

  private play(request?: TuneRequestParameters): void {
    const { playback, reel } = this;
    const { position, isPaused = false } = playback.place ?? {};
    playback.media = reel;
    this.update({ isPaused });
    playback.play({ position, playRate: isPaused ? 0 : 1 }, request);
  }

  private end(index = this.state.index): void {
    this.playback.end();
    this.playback.place = undefined;
    this.update({ index, status: {}, isPaused: false });
  }

  private repeat(): void {
    // The lock has closed again. Who was let in may see the end, but not all of it once more.
    if (this.reel?.isBlocked()) {
      this.end();
      return;
    }
    mw.players.main
      .changeParameters({ position: 0, playRate: 1 })
      .catch((error: unknown) => Log.error(TAG, 'Failed to restart reel playback', error));
  }

  private update(change: Partial<ReelFeedState>): void {
    this.state = { ...this.state, ...change };
    this.notify('change');
  }
}
