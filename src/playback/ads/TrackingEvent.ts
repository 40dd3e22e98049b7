/** An address that the ad server wants called when the viewer gets to a point of an advertisement. */
export class TrackingEvent {
  /** In this pass through it. */
  reported = false;

  constructor(
    readonly type: string,
    readonly url: string,
  ) {}
}
