import type { VastAd } from './adTypes';
import { NOT_SKIPPABLE, TrackingEventsType, VastCreativeType } from './adTypes';
import { TrackingEvent } from './TrackingEvent';

/** One advertisement that is stitched into a stream. Times are in seconds. */
export class Ad {
  readonly id: string;
  readonly sequence: string;
  readonly duration: number;
  readonly skipOffset: number;
  readonly trackingEvents: readonly TrackingEvent[];
  readonly errorUrl?: string;

  constructor(
    /** Its start, as a stream position. */
    readonly timeOffset: number,
    { id, sequence = '', creatives: [first], impressionURLTemplates: [impression], errorUrl }: VastAd,
  ) {
    const linear = first?.type === VastCreativeType.Linear ? first : undefined;
    this.id = id;
    this.sequence = sequence;
    this.errorUrl = errorUrl;
    this.duration = linear?.duration ?? 0;
    this.skipOffset = linear?.skipDelay ?? 0;
    const events = Array.from(linear?.trackingEvents ?? [], ([type, [url = '']]) => new TrackingEvent(type, url));
    if (impression) events.push(new TrackingEvent(TrackingEventsType.Impression, impression.url));
    this.trackingEvents = events;
  }

  /** One that allows it only in its second half counts as not skippable. */
  get isSkippable(): boolean {
    return this.skipOffset !== NOT_SKIPPABLE && this.duration > 0 && this.skipOffset < this.duration / 2;
  }

  findEvent(type: TrackingEventsType): TrackingEvent | undefined {
    return this.trackingEvents.find((event) => event.type === type);
  }

  /** For another pass through the advertisement. */
  resetEventsState(): void {
    for (const event of this.trackingEvents) event.reported = false;
  }

  toString(): string {
    return `Ad ${this.id} (${this.timeOffset} - ${this.timeOffset + this.duration})`;
  }
}
