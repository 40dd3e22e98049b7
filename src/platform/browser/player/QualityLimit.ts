import { MINUTE_MS } from '../../../core/time';
import { debounce } from '../../../core/timers';
import { phaseConfig, START_HEIGHT } from './shakaConfig';

type Config = ReturnType<typeof phaseConfig>;

/** A device that can't decode a quality won't learn it, but a busy moment must not cost a whole film its quality. */
const RAISE_AFTER_MS = 5 * MINUTE_MS;

/** How high the picture may be. What one stream has shown of the device holds for the next ones too. */
export class QualityLimit {
  private maxVideoHeight = 0;
  private hasPicture = false;
  private smoothHeight = Infinity;
  private readonly raiseLater = debounce(() => this.setSmoothHeight(Infinity), RAISE_AFTER_MS);

  constructor(
    private readonly video: HTMLVideoElement,
    private readonly configure: (config: Config) => void,
  ) {}

  /** Answers the configuration from now on. `maxVideoHeight` is 0 where the operator sets no limit. */
  enterPhase(maxVideoHeight: number, hasPicture: boolean): Config {
    this.maxVideoHeight = maxVideoHeight;
    this.hasPicture = hasPicture;
    return this.getConfig();
  }

  readonly onFramesDropped = (): void => {
    const height = Math.max(START_HEIGHT, this.video.videoHeight - 1);
    // After a change, the buffer still holds pictures of the old height.
    if (height < this.smoothHeight) this.setSmoothHeight(height);
    this.raiseLater();
  };

  private setSmoothHeight(height: number): void {
    this.smoothHeight = height;
    this.configure(this.getConfig());
  }

  private getConfig(): Config {
    return phaseConfig(Math.min(this.maxVideoHeight || Infinity, this.smoothHeight), this.hasPicture);
  }
}
