import type { PlayerReport, UIReport } from '../backoffice/core/RootReporter';
import { UIEvent } from '../backoffice/core/RootReporter';
import { TrackingEventsType } from '../playback/ads/adTypes';
import { PlayerEvent } from '../playback/playerEvents';
import { AbstractReporter } from './AbstractReporter';
import { AdTracker } from './AdTracker';

/** Tells the ad server of a stream how its advertisements were watched, those of a preview too. */
export class AdSessionReporter extends AbstractReporter {
  private tracker?: AdTracker;

  constructor() {
    super('AdSessionManager');
  }

  override async uninitialize(): Promise<void> {
    this.tracker = undefined;
  }

  override handlePlayerEvent({ name, payload }: PlayerReport): void {
    switch (name) {
      case PlayerEvent.AdSessionInitialized:
        this.tracker = payload.isReportingRequired() ? new AdTracker(payload) : undefined;
        break;
      case PlayerEvent.AdSessionInfoInitializeFailed:
      case PlayerEvent.Stopped:
      case PlayerEvent.AdSessionTerminated:
        this.tracker = undefined;
        break;
      case PlayerEvent.PositionChanged:
        this.tracker?.follow(payload.bufferedPosition);
        break;
      case PlayerEvent.Rewinding:
        this.tracker?.setRewinding(true);
        break;
      case PlayerEvent.RewindStopped:
        this.tracker?.setRewinding(false);
        break;
      case PlayerEvent.Error:
        this.tracker?.reportError(payload.type);
        break;
    }
  }

  override handleUIEvent({ name }: UIReport): void {
    if (name === UIEvent.PlayerExtend) this.tracker?.reportNow(TrackingEventsType.PlayerExtend);
    if (name === UIEvent.PlayerCollapse) this.tracker?.reportNow(TrackingEventsType.PlayerCollapse);
    if (name === UIEvent.PlayerSkip) this.tracker?.noteSkip();
  }
}
