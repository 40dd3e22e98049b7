import type { PlayerReport, ReportedPlaybackState, UIReport } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import type { NativeExitInfo } from '../../platform/nativeSystem';
import { NativeExitReason } from '../../platform/nativeSystem';
import { createEventFacts } from '../packages/eventFacts';
import { StoringReporter } from '../packages/StoringReporter';
import type { Viewing, ViewingStep } from '../viewing';
import type { KvoClient, KvoContent } from './KvoClient';
import { KvoPlaybackHandler } from './KvoPlaybackHandler';
import { KvoSearchHandler } from './KvoSearchHandler';
import type { KvoOpsReport, KvoPlaybackReport, KvoReport } from './kvoProtocol';
import { KvoEventType, KvoOpsEvent, KvoPlaybackEvent, KvoRebootReason } from './kvoProtocol';
import type { StoredKvoEvent } from './StoredKvoEvents';
import { StoredKvoEvents } from './StoredKvoEvents';

const ENDS: readonly KvoPlaybackEvent[] = [KvoPlaybackEvent.PlayoutStopped, KvoPlaybackEvent.PlayoutFailed];

/** Records what plays, what is searched for, and how the application runs, for the reports of a back office. */
export class KvoReporter extends StoringReporter<StoredKvoEvent, KvoContent> {
  readonly events = new StoredKvoEvents();
  /** Of the report with which the present playback will end. */
  private endId = '';
  private readonly playback = new KvoPlaybackHandler((report) => this.recordPlayback(report));
  private readonly search = new KvoSearchHandler((report) => void this.record(report));

  constructor(private readonly client: KvoClient) {
    super('KvoReporter');
  }

  override initialize(): Promise<void> {
    return this.events.open(() => this.playback.stop());
  }

  override uninitialize(): Promise<void> {
    this.playback.stop();
    this.search.uninitialize();
    return super.uninitialize();
  }

  override async handleBeforeLogoutEvent(): Promise<void> {
    this.playback.stop();
  }

  override handleViewing(step: ViewingStep, state: ReportedPlaybackState, viewing: Viewing): void {
    this.playback.handleViewing(step, state, viewing);
  }

  override handlePlayerEvent(report: PlayerReport): void {
    this.playback.handlePlayerEvent(report);
  }

  override handleUIEvent(report: UIReport): void {
    this.search.handleUIEvent(report);
    switch (report.name) {
      case UIEvent.DirectTune:
        this.playback.handleDirectTune(report.payload);
        break;
      case UIEvent.AppActive:
        this.record({ eventType: KvoEventType.Ops, event: KvoOpsEvent.AppActive });
        break;
      case UIEvent.AppInactive:
        this.record({ eventType: KvoEventType.Ops, event: KvoOpsEvent.AppInactive });
        break;
      case UIEvent.AppExit:
        if (report.payload.reason !== NativeExitReason.Normal) this.record(describeReboot(report.payload));
        break;
    }
  }

  pack(events: readonly StoredKvoEvent[]): KvoContent {
    return { events: events.map(({ eventId: _eventId, isAhead: _isAhead, ...report }) => report) };
  }

  /** Its end is there from the beginning, since a page that closes has time for a word, but not for a report. */
  private recordPlayback(report: KvoPlaybackReport): void {
    const { endId } = this;
    if (endId && ENDS.includes(report.event)) {
      this.endId = '';
      this.record(report, { eventId: endId });
      return;
    }
    this.record(report);
    if (report.event !== KvoPlaybackEvent.PlayoutStarted) return;
    this.endId = this.record({ ...report, event: KvoPlaybackEvent.PlayoutStopped }, { isAhead: true });
  }

  /** Answers its id. */
  private record(report: KvoReport, details: Partial<Pick<StoredKvoEvent, 'eventId' | 'isAhead'>> = {}): string {
    const { eventId, eventTimestamp } = createEventFacts();
    const event = { eventId, datetime: new Date(eventTimestamp).toISOString(), ...report, ...details };
    if (this.client.isEnabled) this.events.put(event);
    return event.eventId;
  }
}

function describeReboot({ reason, timestamp }: NativeExitInfo): KvoOpsReport {
  const isCrash = reason === NativeExitReason.Crash;
  return {
    eventType: KvoEventType.Ops,
    event: KvoOpsEvent.Reboot,
    timeReboot: timestamp,
    rebootReason: isCrash ? KvoRebootReason.Crash : KvoRebootReason.Unknown,
  };
}
