import type { StoredEvent } from '../packages/StoredEvents';
import { StoredEvents } from '../packages/StoredEvents';
import type { DatedKvoReport } from './KvoClient';
import type { KvoPlaybackReport } from './kvoProtocol';

export type StoredKvoEvent = StoredEvent &
  DatedKvoReport & {
    /** The end of what still plays. How long it took is known only when it comes. */
    readonly isAhead?: boolean;
  };

type End = Pick<DatedKvoReport, 'datetime'> & Pick<KvoPlaybackReport, 'playbackDur'>;

export class StoredKvoEvents extends StoredEvents<StoredKvoEvent> {
  constructor() {
    super('KvoReporter-events');
  }

  protected override isReady({ isAhead }: StoredKvoEvent): boolean {
    return !isAhead;
  }

  protected override describeEnd(event: StoredKvoEvent): End {
    return { datetime: event.datetime, playbackDur: 'playbackDur' in event ? event.playbackDur : undefined };
  }

  /** Of a page that was killed nobody knows how long it had played. */
  protected override endLeft(event: StoredKvoEvent, end?: End): StoredKvoEvent {
    return { ...event, ...end, isAhead: undefined };
  }

  protected override endNow(event: StoredKvoEvent): StoredKvoEvent {
    return this.endLeft(event);
  }
}
