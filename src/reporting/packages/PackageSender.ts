import { ReporterEvent } from '../../backoffice/core/RootReporter';
import type { EventSource } from '../../core/EventEmitter';
import type { MWError } from '../../core/errors';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { Timer } from '../../core/Timer';
import { MINUTE_MS } from '../../core/time';
import { spreadOut } from '../../platform/AutoRetry';
import { StandaloneReportersManager } from '../StandaloneReportersManager';
import type { PackageContent } from './AnalyticsClient';
import type { StoredEvent } from './StoredEvents';
import type { StoringReporter } from './StoringReporter';

/** A viewer who signs out waits for it. */
const LAST_TIMEOUT_MS = 500;

/** Stays out of the packages that are made meanwhile, also by the sender of the next session. */
const onTheWay = new Set<string>();

/** Where packages go. */
interface PackageClient<Content> extends EventSource<{ unauthorized: [error: MWError] }> {
  /** Needs no session, so it can also send when that of the viewer has ended. */
  readonly isGuest?: boolean;
  /** Read before each wait. Without a period, packages go only when somebody signs in or out. */
  readonly periodMs: number;
  /** With so many events waiting, a package goes at once. */
  readonly eventsLimit: number;
  /** Rejects with `HttpBadRequest` where the same package will always be refused. */
  send(content: Content, timeout?: number): Promise<void>;
}

interface Entry<Content> {
  readonly source: StoringReporter<StoredEvent, Content>;
  readonly event: StoredEvent;
}

/**
 * Sends what its reporters have stored: at the sign-in, then periodically, at once when too much waits, and a last time
 * before the sign-out. What fails stays stored, and goes with a later package.
 */
export class PackageSender<Content = PackageContent> extends StandaloneReportersManager {
  private readonly timer = new Timer();
  private isActive = false;
  private failureCount = 0;

  constructor(
    private readonly client: PackageClient<Content>,
    private readonly sources: readonly StoringReporter<StoredEvent, Content>[],
  ) {
    super(`PackageSender of ${sources.map(({ reporterId }) => reporterId)}`, sources);
    client.on('unauthorized', (error) => this.notify(ReporterEvent.Unauthorized, error));
    for (const { events } of sources) events.onSaved = (count) => this.onSaved(count);
  }

  override async uninitialize(): Promise<void> {
    this.stop();
    await super.uninitialize();
    // Who signs in as a guest has not signed out before, and the account may not send it.
    if (this.client.isGuest) await this.send();
  }

  override async handleLoginEvent(): Promise<void> {
    this.isActive = true;
    await super.handleLoginEvent();
    if (this.isActive) await this.sendInTurn();
  }

  override async handleBeforeLogoutEvent(): Promise<void> {
    this.stop();
    await super.handleBeforeLogoutEvent();
    await this.send(true);
  }

  private stop(): void {
    this.isActive = false;
    this.timer.stop();
  }

  private onSaved(count: number): void {
    // After a failure they wait for their turn: it would fail for each new event again.
    const isDue = count >= this.client.eventsLimit && this.failureCount === 0 && onTheWay.size === 0;
    if (isDue && this.isActive) void this.sendInTurn();
  }

  /** The next one follows when this one is over. */
  private async sendInTurn(): Promise<void> {
    this.timer.stop();
    this.failureCount = (await this.send()) ? 0 : this.failureCount + 1;
    const { periodMs } = this.client;
    const { reportingRetryNumber, reportingRetryPeriod } = mw.configuration;
    const isRetry = this.failureCount > 0 && this.failureCount <= reportingRetryNumber;
    const waitMs = isRetry ? Math.min(periodMs, reportingRetryPeriod * MINUTE_MS) : periodMs;
    if (this.isActive && waitMs > 0) this.timer.start(() => void this.sendInTurn(), spreadOut(waitMs));
  }

  /** Answers whether all went well. */
  private async send(isLast = false): Promise<boolean> {
    const taken: Entry<Content>[] = [];
    try {
      const lists = await Promise.all(
        this.sources.map(async (source) => {
          const events = await (isLast ? source.events.fetchLast() : source.events.fetchReady());
          return events.map((event) => ({ source, event }));
        }),
      );
      taken.push(...lists.flat().filter(({ event }) => !onTheWay.has(event.eventId)));
      for (const { event } of taken) onTheWay.add(event.eventId);
      await this.deliver(taken, isLast ? LAST_TIMEOUT_MS : undefined);
      return true;
    } catch (error) {
      Log.warn(this.reporterId, 'The events are sent later', error);
      return false;
    } finally {
      for (const { event } of taken) onTheWay.delete(event.eventId);
    }
  }

  /** An event that the collector refuses would hold back all others for ever: it is searched for, and dropped. */
  private async deliver(entries: readonly Entry<Content>[], timeout?: number): Promise<void> {
    const lists = this.sources
      .map((source) => ({
        source,
        events: entries.filter((entry) => entry.source === source).map(({ event }) => event),
      }))
      .filter(({ events }) => events.length > 0);
    const content: Content = Object.assign({}, ...lists.map(({ source, events }) => source.pack(events)));
    try {
      await this.client.send(content, timeout);
    } catch (error) {
      if (!isErrorOfType(error, MWErrorType.HttpBadRequest)) throw error;
      if (entries.length > 1) {
        const middle = Math.ceil(entries.length / 2);
        await this.deliver(entries.slice(0, middle), timeout);
        return this.deliver(entries.slice(middle), timeout);
      }
      Log.error(this.reporterId, 'An event is dropped, since the collector refuses it', error);
    }
    await Promise.all(lists.map(({ source, events }) => source.events.remove(events)));
  }
}
