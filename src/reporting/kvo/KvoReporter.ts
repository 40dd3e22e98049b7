import type { PlayerReport, ReportedPlaybackState, UIReport } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import type { NativeExitInfo } from '../../platform/nativeSystem';
import { NativeExitReason } from '../../platform/nativeSystem';
import { createEventFacts } from '../packages/eventFacts';
import type { StoredEvent } from '../packages/StoredEvents';
import { StoredEvents } from '../packages/StoredEvents';
import { StoringReporter } from '../packages/StoringReporter';
import type { DatedKvoReport, KvoClient, KvoContent } from './KvoClient';
import { KvoPlaybackHandler } from './KvoPlaybackHandler';
import { KvoSearchHandler } from './KvoSearchHandler';
import type { KvoOpsReport, KvoReport } from './kvoProtocol';
import { KvoEventType, KvoOpsEvent, KvoRebootReason } from './kvoProtocol';

type StoredKvoEvent = StoredEvent & DatedKvoReport;

/** Records what plays, what is searched for, and how the application runs, for the reports of a back office. */
export class KvoReporter extends StoringReporter<StoredKvoEvent, KvoContent> {
  readonly events = new StoredEvents<StoredKvoEvent>('KvoReporter-events');
  private readonly playback = new KvoPlaybackHandler((report) => this.record(report));
  private readonly search = new KvoSearchHandler((report) => this.record(report));

  constructor(private readonly client: KvoClient) {
    super('KvoReporter');
  }

  override async initialize(): Promise<void> {
    await this.client.open();
    await super.initialize();
  }

  override uninitialize(): Promise<void> {
    this.client.close();
    this.playback.stop();
    this.search.uninitialize();
    return super.uninitialize();
  }

  override async handleBeforeLogoutEvent(): Promise<void> {
    this.playback.stop();
  }

  override handlePlayerEvent(report: PlayerReport, state: ReportedPlaybackState): void {
    this.playback.handlePlayerEvent(report, state);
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
    return { events: events.map(({ eventId: _eventId, ...report }) => report) };
  }

  private record(report: KvoReport): void {
    if (!this.client.isEnabled) return;
    const { eventId, eventTimestamp } = createEventFacts();
    this.events.put({ eventId, datetime: new Date(eventTimestamp).toISOString(), ...report });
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
