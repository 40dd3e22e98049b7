import type { PlayerReport, ReportedPlaybackState, UIReport } from '../backoffice/core/RootReporter';
import { notSupported } from '../core/errors';
import { Log } from '../core/log';
import { StandaloneReportersManager } from './StandaloneReportersManager';

/** A start that keeps failing reports without end. The oldest events stay, since they tell the cause. */
const HELD_EVENTS_LIMIT = 100;

/**
 * Holds the events of interface and players until it is initialised, such as the failure of a start. Sign-in and
 * sign-out are not held: the reporters that come next belong to another session.
 */
export class BufferedReportersManager extends StandaloneReportersManager {
  private readonly held: (() => void)[] = [];

  /** Before a sign-in is passed on, `prepare` registers and initialises the reporters. */
  constructor(
    reporterId: string,
    private readonly prepare: () => Promise<void>,
  ) {
    super(reporterId);
  }

  protected override get isListening(): boolean {
    return this.isInitialized ? super.isListening : this.held.length < HELD_EVENTS_LIMIT;
  }

  override async initialize(): Promise<void> {
    await super.initialize();
    for (const deliver of this.held.splice(0)) deliver();
  }

  override async handleLoginEvent(): Promise<void> {
    try {
      await this.prepare();
    } catch (error) {
      Log.error(this.reporterId, 'Some reporters did not start', error);
    }
    await super.handleLoginEvent();
  }

  override handleUIEvent(report: UIReport): void {
    this.whenInitialized(() => super.handleUIEvent(report));
  }

  override handlePlayerEvent(report: PlayerReport, state: ReportedPlaybackState): void {
    this.whenInitialized(() => super.handlePlayerEvent(report, state));
  }

  override handleFeedback(feedbackKey: string, text: string): Promise<void> {
    if (!this.isInitialized || this.empty) return Promise.reject(notSupported('Sending feedback'));
    return super.handleFeedback(feedbackKey, text);
  }

  private whenInitialized(deliver: () => void): void {
    if (this.isInitialized) deliver();
    else if (this.held.length < HELD_EVENTS_LIMIT) this.held.push(deliver);
  }
}
