import type {
  PlayerReport,
  ReportedPlaybackState,
  ReporterEventData,
  RootReporter,
  UIReport,
  UIReports,
} from '../backoffice/core/RootReporter';
import { ReporterEvent } from '../backoffice/core/RootReporter';
import type { Unsubscribe } from '../core/EventEmitter';
import { Log } from '../core/log';
import type { PlayerEvents } from '../playback/playerEvents';
import { AbstractReporter } from './AbstractReporter';

/** Passes each call on to its reporters, in the order of their registration. It is a reporter itself, so they nest. */
export class StandaloneReportersManager extends AbstractReporter implements RootReporter {
  private readonly registrations = new Map<AbstractReporter, Unsubscribe>();

  get reporters(): AbstractReporter[] {
    return [...this.registrations.keys()];
  }

  get empty(): boolean {
    return this.registrations.size === 0;
  }

  /** Whether a report would reach anybody. */
  protected get isListening(): boolean {
    return !this.empty;
  }

  /** Does not initialise it. */
  registerReporter(reporter: AbstractReporter): void {
    if (this.registrations.has(reporter)) return;
    this.registrations.set(
      reporter,
      reporter.on(ReporterEvent.Unauthorized, (error) => this.notify(ReporterEvent.Unauthorized, error)),
    );
  }

  unregisterAllReporters(): void {
    for (const unsubscribe of this.registrations.values()) unsubscribe();
    this.registrations.clear();
  }

  override async initialize(): Promise<void> {
    await this.askAll((reporter) => reporter.initialize());
    this.setInitialized(true);
  }

  override uninitialize(): Promise<void> {
    this.setInitialized(false);
    return this.tellAll((reporter) => reporter.uninitialize());
  }

  notifyUIEvent<Name extends keyof UIReports>(name: Name, ...payload: UIReports[Name]): void {
    this.handleUIEvent({ name, payload: payload[0] } as UIReport);
  }

  notifyPlayerEvent<Name extends keyof PlayerEvents>(
    getState: () => ReportedPlaybackState | undefined,
    name: Name,
    ...values: PlayerEvents[Name]
  ): void {
    const state = this.isListening ? getState() : undefined;
    if (state) this.handlePlayerEvent({ name, payload: values[0] } as PlayerReport, state);
  }

  override handleUIEvent(report: UIReport): void {
    void this.tellAll((reporter) => reporter.handleUIEvent(report));
  }

  override handlePlayerEvent(report: PlayerReport, state: ReportedPlaybackState): void {
    void this.tellAll((reporter) => reporter.handlePlayerEvent(report, state));
  }

  override handleLoginEvent(): Promise<void> {
    return this.tellAll((reporter) => reporter.handleLoginEvent());
  }

  override handleBeforeLogoutEvent(): Promise<void> {
    return this.askAll((reporter) => reporter.handleBeforeLogoutEvent());
  }

  override handleLogoutEvent(): Promise<void> {
    return this.tellAll((reporter) => reporter.handleLogoutEvent());
  }

  override handleKeepAliveError(): void {
    void this.tellAll((reporter) => reporter.handleKeepAliveError());
  }

  override handleFeedback(feedbackKey: string, text: string): Promise<void> {
    return this.askAll((reporter) => reporter.handleFeedback(feedbackKey, text));
  }

  override findCurrentEventData(reporterId: string): ReporterEventData | undefined {
    return this.reporters.map((reporter) => reporter.findCurrentEventData(reporterId)).find(Boolean);
  }

  private async askAll(call: (reporter: AbstractReporter) => unknown): Promise<void> {
    await Promise.all(this.reporters.map(async (reporter) => call(reporter)));
  }

  /** For callers who can do nothing about a failure: a broken reporter must not reach a screen or a player. */
  private tellAll(call: (reporter: AbstractReporter) => unknown): Promise<void> {
    return this.askAll(async (reporter) => {
      try {
        await call(reporter);
      } catch (error) {
        Log.error(this.reporterId, 'A reporter failed', reporter.reporterId, error);
      }
    });
  }
}
