import { boProxy } from '../../backoffice/core/boProxy';
import { isUnreachableError } from '../../backoffice/core/errorKinds';
import { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { ChannelsCacheEvent } from './catalogEvents';

const RETRY_WHILE_EMPTY_MS = 5 * SECOND_MS;

type Lineup = readonly ChannelObject[];

/** The customer's line-up. It refreshes itself from the first read on, and a failed refresh keeps what it has. */
export class ChannelsCache extends EventEmitter<Record<ChannelsCacheEvent, []>> {
  private channels: Lineup | undefined;
  private channelsById = new Map<string, ChannelObject>();
  private refreshInProgress: Promise<Lineup> | undefined;
  private networkConnectionProblemNotified = false;
  private stopRefreshTimer?: () => void;

  /** Waits only while there is no line-up yet, and then fails rather than answer that there are no channels. */
  async getChannels(): Promise<Lineup> {
    return this.channels ?? this.refresh();
  }

  getChannelById(id: string): ChannelObject | undefined {
    return this.channelsById.get(id);
  }

  /** Also drops the answer of a refresh that is under way: it was asked for another viewer. */
  reset(): void {
    this.channels = undefined;
    this.channelsById = new Map();
    this.refreshInProgress = undefined;
    this.networkConnectionProblemNotified = false;
    this.stopRefreshTimer?.();
  }

  private refresh(): Promise<Lineup> {
    if (this.refreshInProgress) return this.refreshInProgress;
    this.stopRefreshTimer?.();
    const refresh: Promise<Lineup> = boProxy.bo.getChannels().then(
      (channels) => {
        if (this.refreshInProgress === refresh) this.onRefreshed(channels);
        return channels;
      },
      (error) => {
        if (this.refreshInProgress === refresh) this.onRefreshFailed(error);
        throw MWError.fromUnknown(error);
      },
    );
    this.refreshInProgress = refresh;
    return refresh;
  }

  private onRefreshed(channels: Lineup): void {
    this.refreshInProgress = undefined;
    this.channels = channels;
    this.channelsById = new Map(channels.map((channel) => [channel.id, channel]));
    this.networkConnectionProblemNotified = false;
    this.scheduleNextRefresh();
    this.notify(ChannelsCacheEvent.Refreshed);
  }

  private onRefreshFailed(error: unknown): void {
    this.refreshInProgress = undefined;
    const isUnreachable = isUnreachableError(error);
    this.scheduleNextRefresh(isUnreachable && !this.channels?.length ? RETRY_WHILE_EMPTY_MS : undefined);
    if (isUnreachable && !this.networkConnectionProblemNotified) {
      this.networkConnectionProblemNotified = true;
      this.notify(ChannelsCacheEvent.NetworkConnectionError);
    }
  }

  private scheduleNextRefresh(ms = mw.configuration.epgChannelRefreshInterval * MINUTE_MS): void {
    if (!(ms > 0)) return;
    this.stopRefreshTimer = startTimer(ms, () => {
      this.refresh().catch((error) => Log.error('ChannelsCache', 'Failed to refresh channels cache, got error', error));
    });
  }
}
