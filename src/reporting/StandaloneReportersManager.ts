/*
 * Fans each call out to a fixed list of reporters through two helpers. Calls that go through
 * askAll fail for the caller if one reporter fails; those through tellAll log the failure and go
 * on. In the other direction, a refusal for lack of authorization from a reporter is raised again
 * as the manager's own, so it climbs through nested managers.
 */
import type { ReporterEventData, UIReport } from '../backoffice/core/RootReporter';
import { ReporterEvent } from '../backoffice/core/RootReporter';
import { Log } from '../core/log';
import { AbstractReporter } from './AbstractReporter';

/** Passes each call on to its reporters, in their order. It is a reporter itself, so they nest. */
export class StandaloneReportersManager extends AbstractReporter {
  constructor(
    reporterId: string,
    private readonly reporters: readonly AbstractReporter[],
  ) {
    super(reporterId);
    for (const reporter of reporters) {
      reporter.on(ReporterEvent.Unauthorized, (error) => this.notify(ReporterEvent.Unauthorized, error));
    }
  }

  override initialize(): Promise<void> {
    return this.tellAll((reporter) => reporter.initialize());
  }

  override uninitialize(): Promise<void> {
    return this.tellAll((reporter) => reporter.uninitialize());
  }

  override handleUIEvent(report: UIReport): void {
    // The promise can be dropped, since tellAll catches what a reporter throws or rejects with.
    void this.tellAll((reporter) => reporter.handleUIEvent(report));
  }

  override handlePlayerEvent(...event: Parameters<AbstractReporter['handlePlayerEvent']>): void {
    void this.tellAll((reporter) => reporter.handlePlayerEvent(...event));
  }

  override handleViewing(...step: Parameters<AbstractReporter['handleViewing']>): void {
    void this.tellAll((reporter) => reporter.handleViewing(...step));
  }

  override handleLoginEvent(): Promise<void> {
    return this.tellAll((reporter) => reporter.handleLoginEvent());
  }

  override handleBeforeLogoutEvent(): Promise<void> {
    // Unlike at the logout itself, a failure here reaches the caller.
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
    // Every reporter is asked, and the first in order that knows an answer wins.
    return this.reporters.map((reporter) => reporter.findCurrentEventData(reporterId)).find(Boolean);
  }

  private async askAll(call: (reporter: AbstractReporter) => unknown): Promise<void> {
    // The async wrapper turns a synchronous throw into a rejection, so the remaining reporters are
    // still called. All are called in order within the same turn, without waiting for each other;
    // the first rejection becomes the result.
    await Promise.all(this.reporters.map(async (reporter) => call(reporter)));
  }

  /** For callers who can do nothing about a failure: a broken reporter must not reach a screen or a player. */
  private tellAll(call: (reporter: AbstractReporter) => unknown): Promise<void> {
    return this.askAll(async (reporter) => {
      try {
        // Awaited inside the try, so that a rejected promise is caught like a throw.
        await call(reporter);
      } catch (error) {
        Log.error(this.reporterId, 'A reporter failed', reporter.reporterId, error);
      }
    });
  }
}
