import { randomBetween } from './random';
import { Timer } from './Timer';

/** Draws each period anew, so that devices that were switched on together don't ask the back office together. */
export class JitteredTimer extends Timer {
  private jitterFraction = 0;

  /** With 0.3, a period lasts between 70 and 130 % of the interval. */
  setJitter(fraction: number): void {
    this.jitterFraction = fraction;
  }

  protected override computeTimeout(ms: number): number {
    return randomBetween(ms * (1 - this.jitterFraction), ms * (1 + this.jitterFraction));
  }
}
