import { EventEmitter } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import type { Player } from '../../../playback/Player';

const TAG = 'SourceFrame';

interface PlaybackNews {
  play: [];
  pause: [];
  setCurrentTime: [seconds: number];
}

/** Keeps a page over the picture and the player in step. What one of them asked for is no news to it. */
export class SyncPlayer extends EventEmitter<PlaybackNews> {
  /** Unknown until either has spoken. */
  private paused: boolean | undefined;
  private position: number | undefined;

  constructor(private readonly player: Player) {
    super();
  }

  play(): void {
    if (this.paused) this.setPaused(false);
  }

  pause(): void {
    if (!this.paused) this.setPaused(true);
  }

  followPlayRate(playRate: number | undefined): void {
    const paused = playRate === 0;
    if (playRate === undefined || paused === this.paused) return;
    this.paused = paused;
    this.notify(paused ? 'pause' : 'play');
  }

  followPosition(position: number): void {
    if (position === this.position) return;
    this.position = position;
    this.notify('setCurrentTime', position);
  }

  private setPaused(paused: boolean): void {
    this.paused = paused;
    this.player
      .changeParameters({ playRate: paused ? 0 : 1 })
      .catch((error: unknown) => Log.warn(TAG, 'The player refused', error));
  }
}
