import type {
  PlayerReport,
  ReportedPlaybackState,
  ReporterEventData,
  ReporterEvents,
  UIReport,
} from '../backoffice/core/RootReporter';
import { EventEmitter } from '../core/EventEmitter';
import type { Viewing, ViewingStep } from './viewing';

/** A reporter hears everything, and overrides what it turns into its own kind of report. */
export abstract class AbstractReporter extends EventEmitter<ReporterEvents> {
  constructor(readonly reporterId: string) {
    super();
  }

  async initialize(): Promise<void> {}

  async uninitialize(): Promise<void> {}

  handleUIEvent(_report: UIReport): void {}

  /** Of a preview too, which is no viewing. */
  handlePlayerEvent(_report: PlayerReport, _state: ReportedPlaybackState, _viewing?: Viewing): void {}

  /** Comes before the player's event that has led to it, an end after that. */
  handleViewing(_step: ViewingStep, _state: ReportedPlaybackState, _viewing: Viewing): void {}

  async handleLoginEvent(): Promise<void> {}

  async handleBeforeLogoutEvent(): Promise<void> {}

  async handleLogoutEvent(): Promise<void> {}

  handleKeepAliveError(): void {}

  async handleFeedback(_feedbackKey: string, _text: string): Promise<void> {}

  findCurrentEventData(_reporterId: string): ReporterEventData | undefined {
    return undefined;
  }
}
