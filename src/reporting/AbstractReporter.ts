import type {
  PlayerReport,
  ReportedPlaybackState,
  ReporterEventData,
  ReporterEvents,
  UIReport,
} from '../backoffice/core/RootReporter';
import { EventEmitter } from '../core/EventEmitter';

/** A reporter hears everything, and overrides what it turns into its own kind of report. */
export abstract class AbstractReporter extends EventEmitter<ReporterEvents> {
  constructor(readonly reporterId: string) {
    super();
  }

  async initialize(): Promise<void> {}

  async uninitialize(): Promise<void> {}

  handleUIEvent(_report: UIReport): void {}

  handlePlayerEvent(_report: PlayerReport, _state: ReportedPlaybackState): void {}

  async handleLoginEvent(): Promise<void> {}

  async handleBeforeLogoutEvent(): Promise<void> {}

  async handleLogoutEvent(): Promise<void> {}

  handleKeepAliveError(): void {}

  async handleFeedback(_feedbackKey: string, _text: string): Promise<void> {}

  findCurrentEventData(_reporterId: string): ReporterEventData | undefined {
    return undefined;
  }
}
