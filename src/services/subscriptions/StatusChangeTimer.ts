import { boProxy } from '../../backoffice/core/boProxy';
import { durationToMs } from '../../core/duration';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { randomBetween } from '../../core/random';
import { broadcastNowMs } from '../../core/serverClock';
import { steadyNowMs } from '../../core/steadyClock';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import { UserSubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';

const TAG = 'SubscriptionStatusChangeTimer';

/** Looks at a subscription again when it may have ended, and from then on regularly until it has changed. */
export class StatusChangeTimer {
  private readonly timer = new Timer();
  private isOver = false;

  constructor(
    private held: UserSubscriptionObject,
    /** A change whose consequences fail is noticed once more. */
    private readonly onStatusChanged: (status: UserSubscriptionStatus) => Promise<void>,
  ) {
    this.waitForEnd();
  }

  dispose(): void {
    this.isOver = true;
    this.timer.stop();
  }

  private waitForEnd(): void {
    if (!this.held.statusEndTime) return;
    const nowMs = broadcastNowMs();
    const endMs = getPossibleEndsMs(this.held).find((possibleMs) => possibleMs > nowMs);
    // Subscriptions that were sold by the month end together.
    this.wait(endMs === undefined ? getIntervalMs() : endMs - nowMs + randomBetween(0, getIntervalMs()));
  }

  private wait(ms: number): void {
    if (!this.isOver) this.timer.startAt(() => void this.check(), steadyNowMs() + ms);
  }

  private async check(): Promise<void> {
    const { id, status } = this.held;
    try {
      const held = (await boProxy.bo.getUserSubscriptions()).find((candidate) => candidate.id === id);
      if (!held) throw new Error('It is no longer listed');
      if (!this.isOver && held.status !== status) await this.onStatusChanged(held.status);
      this.held = held;
      this.waitForEnd();
    } catch (error) {
      Log.error(TAG, `Error while trying to fetch subscription (id=${id})`, error);
      this.wait(getIntervalMs());
    }
  }
}

/** The end of what is paid for, and that of the time that the operator grants where a renewal fails. */
function getPossibleEndsMs(held: UserSubscriptionObject): number[] {
  const endMs = Date.parse(held.statusEndTime ?? '');
  const hasNoGrace = held.revoked || held.isExternal() || held.status === UserSubscriptionStatus.GracePeriod;
  return hasNoGrace ? [endMs] : [endMs, endMs + durationToMs(held.subscription.gracePeriod ?? '')];
}

function getIntervalMs(): number {
  return mw.configuration.validateActiveSubscriptionDelay * SECOND_MS;
}
