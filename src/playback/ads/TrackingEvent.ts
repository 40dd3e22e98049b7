import { TrackingEventsType } from './adTypes';

const ONCE_A_PASS: readonly string[] = [
  TrackingEventsType.Start,
  TrackingEventsType.FirstQuartile,
  TrackingEventsType.Midpoint,
  TrackingEventsType.ThirdQuartile,
  TrackingEventsType.Complete,
  TrackingEventsType.Impression,
];

/** An address that the ad server wants called when the viewer gets to a point of an advertisement. */
export class TrackingEvent {
  reported = false;
  reportCount = 0;
  readonly reportOnlyOnce: boolean;

  constructor(
    readonly type: string,
    readonly url: string,
  ) {
    this.reportOnlyOnce = ONCE_A_PASS.includes(type);
  }
}
