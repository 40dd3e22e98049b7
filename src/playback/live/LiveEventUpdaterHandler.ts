import { Log } from '../../core/log';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { PositionReport } from '../../platform/nativePlayer';
import { epochSeconds } from '../positions';
import type { LiveEventUpdater, LiveEventUpdaterOptions, NewEventListener, PCManager } from './LiveEventUpdater';

/** Owns a player's updater: a new one for each start, none after a stop. */
export class LiveEventUpdaterHandler<Kind extends LiveEventUpdater = LiveEventUpdater> {
  private current: Kind | undefined;

  constructor(
    private readonly updater: new (options: LiveEventUpdaterOptions) => Kind,
    private readonly pcManager: PCManager,
    private readonly onNewEPGEvent: NewEventListener,
    private readonly onEventUpdaterChanged: (eventUpdater: Kind | undefined) => void,
  ) {}

  get eventUpdater(): Kind | undefined {
    return this.current;
  }

  set eventUpdater(eventUpdater: Kind | undefined) {
    this.current = eventUpdater;
    this.onEventUpdaterChanged(eventUpdater);
  }

  initialize(channel: ChannelObject): void {
    this.clearUpdater();
    this.eventUpdater = new this.updater({ channel, pcManager: this.pcManager, onNewEPGEvent: this.onNewEPGEvent });
  }

  onRewindingPositionChanged({ position }: Pick<PositionReport, 'position'>): void {
    this.eventUpdater?.triggerUpdate(epochSeconds(position), { scheduledOnPositionChangeRequest: true });
  }

  stop(): void {
    this.clearUpdater();
  }

  onStopped(): void {
    this.clearUpdater();
  }

  clearUpdater(): void {
    Log.debug('LiveEventUpdaterHandler', 'clearUpdater');
    this.eventUpdater?.release();
    this.eventUpdater = undefined;
  }
}
