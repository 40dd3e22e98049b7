import type {
  PlayerReport,
  ReportedPlaybackState,
  ReporterEventData,
  ReporterEvents,
  RootReporter,
  UIReport,
  UIReports,
} from '../backoffice/core/RootReporter';
import { ReporterEvent } from '../backoffice/core/RootReporter';
import type { Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import { notSupported } from '../core/errors';
import { Log } from '../core/log';
import { steadyNowMs } from '../core/steadyClock';
import { ContentType } from '../model/media/mediaTypes';
import type { PlayerEvents } from '../playback/playerEvents';
import { PlayerEvent } from '../playback/playerEvents';
import type { AbstractReporter } from './AbstractReporter';
import { isFeedbackTaken } from './packages/reportingUrl';
import { tellLate } from './reportClock';

const TAG = 'ReportersDoor';

/** A start that keeps failing reports without end. The oldest events stay, since they tell the cause. */
const HELD_EVENTS_LIMIT = 100;

type Delivery = (root: AbstractReporter) => void;

interface Held {
  readonly deliver: Delivery;
  readonly cameMs: number;
}

/**
 * Takes every report, and stays while the reporters behind it come and go. For the next ones it holds the events of
 * interface and players, such as the failure of a start, but neither sign-in nor sign-out: they belong to one session.
 */
export class ReportersDoor extends EventEmitter<ReporterEvents> implements RootReporter {
  /** Absent also where nothing is reported. */
  private root: AbstractReporter | undefined;
  /** Absent while the door is open. */
  private held: Held[] | undefined = [];
  private hasViewer = false;
  private stopListening: Unsubscribe | undefined;

  /** `prepare` opens the door to the reporters that it answers. At a sign-in they may not be needed yet. */
  constructor(private readonly prepare: (isNeeded: boolean) => Promise<AbstractReporter | undefined>) {
    super();
  }

  async open(root?: AbstractReporter): Promise<void> {
    this.root = root;
    this.stopListening = root?.on(ReporterEvent.Unauthorized, (error) =>
      this.notify(ReporterEvent.Unauthorized, error),
    );
    await root?.initialize();
    if (this.root !== root) return;
    const { held = [] } = this;
    this.held = undefined;
    if (root) for (const { deliver, cameMs } of held) tellLate(steadyNowMs() - cameMs, () => deliver(root));
  }

  /** At once, however long the reporters take to end. */
  async close(): Promise<void> {
    const { root } = this;
    this.stopListening?.();
    this.root = undefined;
    // Whose reporters never came: those of the next viewer must not hear of it.
    if (this.hasViewer) this.held = [];
    this.hasViewer = false;
    await root?.uninitialize();
  }

  notifyUIEvent<Name extends keyof UIReports>(name: Name, ...[payload]: UIReports[Name]): void {
    this.pass((root) => root.handleUIEvent({ name, payload } as UIReport));
  }

  /** Nobody watches the sound of an alert, and what it interrupts goes on. */
  notifyPlayerEvent<Name extends keyof PlayerEvents>(
    getState: () => ReportedPlaybackState | undefined,
    name: Name,
    ...[payload]: PlayerEvents[Name]
  ): void {
    const report = { name, payload } as PlayerReport;
    if (report.name === PlayerEvent.AdSessionInitialized && report.payload.isReportingRequired()) {
      this.summon().catch((error: unknown) => Log.error(TAG, 'No advertisement is tracked', error));
    }
    const isHeard = this.held ? this.held.length < HELD_EVENTS_LIMIT : this.root;
    const state = isHeard && getState();
    if (state && state.contentType !== ContentType.AUDIO) {
      this.pass((root) => root.handlePlayerEvent(report, state));
    }
  }

  async handleLoginEvent(): Promise<void> {
    this.hasViewer = true;
    try {
      const root = await this.prepare(false);
      // Otherwise its viewer has left meanwhile.
      if (root === this.root) await root?.handleLoginEvent();
    } catch (error) {
      Log.error(TAG, 'Nothing is reported', error);
    }
  }

  async handleBeforeLogoutEvent(): Promise<void> {
    await this.root?.handleBeforeLogoutEvent();
  }

  async handleLogoutEvent(): Promise<void> {
    await this.root?.handleLogoutEvent();
  }

  handleKeepAliveError(): void {
    this.root?.handleKeepAliveError();
  }

  async handleFeedback(feedbackKey: string, text: string): Promise<void> {
    await this.summon();
    if (!this.root || !isFeedbackTaken()) throw notSupported('Sending feedback');
    await this.root.handleFeedback(feedbackKey, text);
  }

  findCurrentEventData(reporterId: string): ReporterEventData | undefined {
    return this.root?.findCurrentEventData(reporterId);
  }

  private async summon(): Promise<void> {
    if (this.root || !this.hasViewer) return;
    this.held ??= [];
    try {
      await this.prepare(true);
    } catch (error) {
      this.held = undefined;
      throw error;
    }
  }

  private pass(deliver: Delivery): void {
    const { held, root } = this;
    if (!held) {
      if (root) deliver(root);
    } else if (held.length < HELD_EVENTS_LIMIT) {
      held.push({ deliver, cameMs: steadyNowMs() });
    }
  }
}
