import { Log } from '../../core/log';
import { broadcastNowMs } from '../../core/serverClock';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import { epochNow } from '../positions';
import { LiveEventUpdater } from './LiveEventUpdater';

const TAG = 'LiveEventUpdaterWithTimer';

/** Can follow the guide by the clock, for a player that has no stream, and so no positions, while it waits. */
export class LiveEventUpdaterWithTimer extends LiveEventUpdater {
  private timer: Timer | undefined;
  private isTracking = false;

  startTrackEventChange(): void {
    Log.debug(TAG, 'startTrackEventChange');
    this.timer ??= new Timer();
    this.isTracking = true;
    this.updateTimer();
  }

  stopTrackEventChange(): void {
    Log.debug(TAG, 'stopTrackEventChange');
    this.stopTracking();
  }

  override release(): void {
    this.stopTracking();
    super.release();
  }

  protected getMinTrackDelayMS(): number {
    return 30 * SECOND_MS;
  }

  private stopTracking(): void {
    this.isTracking = false;
    this.timer?.stop();
  }

  private updateTimer(): void {
    const delayMs = this.calculateNextTrackEventDelayMS();
    Log.debug(TAG, `updateTimer: delayMS: ${delayMs}`);
    this.timer?.start(() => void this.recheck(), delayMs);
  }

  private async recheck(): Promise<void> {
    await this.waitForUpdate(epochNow());
    if (this.isTracking) this.updateTimer();
  }

  private calculateNextTrackEventDelayMS(): number {
    const nowMs = broadcastNowMs();
    const endMs = this.getCurrentEvent()?.end.getTime() ?? 0;
    // The very moment of its end still counts as part of a programme.
    if (endMs > nowMs) return endMs + SECOND_MS - nowMs;
    const pauseMs = (this.timestamp?.getTime() ?? 0) - Date.now();
    return pauseMs > 0 ? pauseMs : this.getMinTrackDelayMS();
  }
}
