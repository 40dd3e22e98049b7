import { findIdentityId } from '../../backoffice/core/deviceIdentifiers';
import type { PlayerReport, ReportedPlaybackState, ReporterEventData } from '../../backoffice/core/RootReporter';
import { viewershipReporterId } from '../../backoffice/core/RootReporter';
import { AssetType, EventType } from '../../backoffice/transport/protocol/reports';
import type { Unsubscribe } from '../../core/EventEmitter';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { isChannel, isEvent, isLiveEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlaybackStopReason } from '../../model/media/mediaTypes';
import { WakeupDetectorEvent, ZorvanAppStateEventType } from '../../platform/platformEvents';
import { platformServices } from '../../platform/platformServices';
import type { Runs } from '../../platform/runs';
import { zorvanAppState } from '../../platform/zorvanAppState';
import type { MediaUpdate } from '../../playback/playerEvents';
import { PlayerEvent } from '../../playback/playerEvents';
import type { PackageContent } from '../packages/AnalyticsClient';
import { reportNowMs } from '../packages/eventFacts';
import type { StoredEvent } from '../packages/StoredEvents';
import { StoredEvents } from '../packages/StoredEvents';
import { StoringReporter } from '../packages/StoringReporter';
import type { LastWord, StoredViewing, ViewingEnd } from './ViewershipEvent';
import { closeStored, findAssetType, toPayload, ViewershipEvent, ViewershipEventStatus } from './ViewershipEvent';
import { findErrorCode } from './viewershipErrors';

const ENDS: readonly PlayerEvent[] = [PlayerEvent.StopRequested, PlayerEvent.Stopped, PlayerEvent.Error];
const PROOFS_OF_PLAYING: readonly PlayerEvent[] = [PlayerEvent.PlayerViewSwitched, PlayerEvent.PositionChanged];

/** Records what is watched, to the second: what a viewer pays for, and what its makers are paid by. */
export class ViewershipReporter extends StoringReporter<StoredViewing> {
  protected readonly events = new StoredEvents<StoredViewing>('ViewershipReporter-viewershipEvents');
  private readonly cleanups: Unsubscribe[] = [];
  private viewing?: ViewershipEvent;
  private runs?: Runs;
  /** Of the channel that plays, also while it is only a preview. */
  private onAir?: { readonly channelId: string; readonly programme: EventObject };
  /** Until the next playback begins. */
  private isOver = true;
  private lastStoredMs = 0;
  /** They have arrived, and are still on the device. */
  private readonly sentIds = new Set<string>();
  /** How the last viewing has ended, while the device doesn't have it yet. */
  private unwrittenEnd?: ViewingEnd;
  private lastWrite: Promise<void> = Promise.resolve();

  constructor() {
    super(viewershipReporterId);
  }

  override async initialize(): Promise<void> {
    this.runs = await platformServices.loadRuns?.();
    const noteReturn = () => this.interrupt();
    const appState = zorvanAppState.addEventListener(ZorvanAppStateEventType.Change, (state) => {
      if (state === 'active' && !platformServices.lifecycle.playsInBackground) noteReturn();
    });
    this.cleanups.push(
      appState.remove,
      mw.wakeupDetector.on(WakeupDetectorEvent.Wakeup, noteReturn),
      this.runs?.leaveNote(() => this.writeLastWord()) ?? (() => {}),
    );
    this.setInitialized(true);
  }

  override async uninitialize(): Promise<void> {
    this.setInitialized(false);
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.close(EventType.StopPlayback);
    await this.lastWrite;
  }

  /** Takes over what runs that have ended have left, and closes what they had open. */
  override async handleLoginEvent(): Promise<void> {
    const living = (await this.runs?.fetchLiving()) ?? new Set([this.runId]);
    const isLeft = ({ runId }: StoredViewing) => !living.has(runId);
    const left = (await this.events.fetchAll()).filter(isLeft);
    if (left.length === 0) return;
    const lastWords = new Map(
      [...new Set(left.map(({ runId }) => runId))].map((runId) => [runId, parseLastWord(this.runs?.takeNote(runId))]),
    );
    const takeOver = (viewing: StoredViewing): StoredViewing => {
      const isOpen = viewing.status === ViewershipEventStatus.Open;
      const closed = isOpen ? closeStored(viewing, lastWords.get(viewing.runId), reportNowMs()) : viewing;
      return { ...closed, runId: this.runId };
    };
    const isSent = ({ runId, eventId }: StoredViewing) => lastWords.get(runId)?.sentIds.includes(eventId);
    await this.events.change((all) =>
      all.filter((viewing) => !isSent(viewing)).map((viewing) => (isLeft(viewing) ? takeOver(viewing) : viewing)),
    );
  }

  override async handleLogoutEvent(): Promise<void> {
    this.close(EventType.StopPlayback);
    this.isOver = true;
  }

  override async handleBeforeLogoutEvent(): Promise<void> {
    await this.handleLogoutEvent();
    await this.lastWrite;
  }

  override findCurrentEventData(reporterId: string): ReporterEventData | undefined {
    return reporterId === this.reporterId ? this.viewing : undefined;
  }

  override handlePlayerEvent(report: PlayerReport, state: ReportedPlaybackState): void {
    const { media, contentType, contentPosition, isPreview } = state;
    if (findAssetType(media, contentType) === undefined) return;
    if (report.name === PlayerEvent.MediaUpdate && report.payload) this.followGuide(report.payload, state);
    if (report.name === PlayerEvent.Initialize) this.isOver = false;
    if (isPreview) {
      if (ENDS.includes(report.name)) this.isOver = true;
      if (this.viewing?.media.id === media.id) this.close(EventType.StopPlayback);
      return;
    }
    if (report.name === PlayerEvent.Initialize) {
      this.close(EventType.StopPlayback);
      this.open(state, report.payload.position);
    } else if (!this.viewing && !this.isOver && PROOFS_OF_PLAYING.includes(report.name)) {
      // It was a preview until now, or has outlasted a rest of the device.
      if (contentPosition > 0) this.open(state, contentPosition, 0);
      else this.open(state);
    }

    const { viewing } = this;
    if (!viewing) return;
    const segmentCount = viewing.log.items.length;
    if (report.name === PlayerEvent.Ready) this.begin(viewing, state);
    if (viewing.startUpTime !== undefined || report.name === PlayerEvent.Buffering) {
      viewing.log.handle(report, { nowMs: reportNowMs(), index: viewing.toIndex(contentPosition) });
    }
    this.react(report, state);
    const intervalMs = mw.configuration.reportingEventsUpdateInterval * SECOND_MS;
    const isDue = intervalMs > 0 && reportNowMs() - this.lastStoredMs >= intervalMs;
    if (this.viewing === viewing && (isDue || viewing.log.items.length > segmentCount)) this.save(viewing);
  }

  /** Other pages send their own, or they would go out twice. */
  async fetchEvents(): Promise<readonly StoredViewing[]> {
    const ownerId = findIdentityId() ?? '';
    return (await this.events.fetchAll()).filter(
      ({ status, customerId, runId }) =>
        status === ViewershipEventStatus.Closed && customerId === ownerId && runId === this.runId,
    );
  }

  override async forget(sent: readonly StoredEvent[]): Promise<void> {
    for (const { eventId } of sent) this.sentIds.add(eventId);
    await super.forget(sent);
    for (const { eventId } of sent) this.sentIds.delete(eventId);
  }

  pack(events: readonly StoredViewing[]): PackageContent {
    return { viewershipEvent: events.map(toPayload) };
  }

  private get runId(): string {
    return this.runs?.id ?? '';
  }

  private react({ name, payload }: PlayerReport, state: ReportedPlaybackState): void {
    switch (name) {
      case PlayerEvent.ParametersChanged:
        if (this.viewing) this.viewing.contentLocation = state.contentType;
        break;
      case PlayerEvent.StopRequested:
        if (payload.reason === PlaybackStopReason.UserAction) this.end(EventType.StopPlayback, state);
        else this.end(EventType.ErrorDuringPlayback, state, payload.error);
        break;
      case PlayerEvent.Stopped:
        this.end(EventType.StopPlayback, state);
        break;
      case PlayerEvent.EndOfContent:
        this.end(EventType.EndOfContent, state);
        break;
      case PlayerEvent.Error:
        if (!isErrorOfType(payload, MWErrorType.NativePlayerErrorToLogOnly)) {
          this.end(EventType.ErrorDuringPlayback, state, payload);
        }
        break;
    }
  }

  private begin(viewing: ViewershipEvent, state: ReportedPlaybackState): void {
    viewing.playbackSessionId = state.playbackSessionId;
    viewing.transactionType = state.transactionType;
    if (viewing.startUpTime === undefined) viewing.begin(state.contentPosition, reportNowMs());
    this.save(viewing);
  }

  /** Another programme is another viewing. */
  private followGuide(update: MediaUpdate, state: ReportedPlaybackState): void {
    const { event, changedPosition, updatedOnPositionChangeRequest } = update;
    this.onAir = { channelId: event.channelId, programme: event };
    const { viewing } = this;
    if (!viewing || state.isPreview || isLiveEvent(viewing.media) || viewing.programme?.id === event.id) return;
    if (viewing.startUpTime === undefined) {
      viewing.tellProgramme(event);
      return;
    }
    const nowMs = reportNowMs();
    const endMs = viewing.programme?.end?.getTime();
    const playsOn = !updatedOnPositionChangeRequest && viewing.isLive && endMs !== undefined;
    const index = playsOn ? viewing.toIndex(endMs / SECOND_MS) : viewing.log.index;
    this.close(EventType.EndOfContent, { index, nowMs });
    const media = isEvent(state.media) ? event : state.media;
    const positionOfMove = viewing.isLive ? changedPosition : state.contentPosition;
    this.open({ ...state, media }, playsOn ? event.start.getTime() / SECOND_MS : positionOfMove, 0);
  }

  private open(state: ReportedPlaybackState, position?: number, startUpTime?: number): void {
    const { media, contentType, transactionType } = state;
    const nowMs = reportNowMs();
    const isLive = findAssetType(media, contentType) === AssetType.Live;
    this.viewing = new ViewershipEvent({
      media,
      contentType,
      transactionType,
      startUpTime,
      nowMs,
      programme: this.onAir?.channelId === findChannelId(media) ? this.onAir?.programme : undefined,
      position: position ?? (isLive ? nowMs / SECOND_MS : 0),
      LCN: mw.catalog.getChannelById(findChannelId(media) ?? '')?.lcn,
      customerId: findIdentityId() ?? '',
      profileId: mw.customer.currentProfile?.id ?? '',
      runId: this.runId,
    });
    this.viewing.playbackSessionId = state.playbackSessionId;
    this.save(this.viewing);
  }

  private end(eventType: EventType, { contentPosition }: ReportedPlaybackState, error?: unknown): void {
    const { viewing } = this;
    this.isOver = true;
    if (!viewing) return;
    const index = viewing.startUpTime === undefined ? viewing.log.index : viewing.toIndex(contentPosition);
    const errorCode = eventType === EventType.ErrorDuringPlayback ? findErrorCode(error) : undefined;
    this.close(eventType, { index, nowMs: reportNowMs() }, errorCode);
  }

  /** The device has slept, or shown something else: when the viewing has ended is known only from what was stored. */
  private interrupt(): void {
    this.close(EventType.BackFromBackground, { nowMs: this.lastStoredMs });
  }

  private close(eventType: EventType, at: { index?: number; nowMs?: number } = {}, errorCode?: number): void {
    const { viewing } = this;
    if (!viewing) return;
    this.viewing = undefined;
    const { index = viewing.log.index, nowMs = reportNowMs() } = at;
    const closed = viewing.close(eventType, index, nowMs, errorCode);
    const end = { eventId: viewing.eventId, index, nowMs };
    this.unwrittenEnd = end;
    void this.write(async () => {
      await this.store(closed);
      if (this.unwrittenEnd === end) this.unwrittenEnd = undefined;
    });
  }

  private save(viewing: ViewershipEvent): void {
    this.lastStoredMs = reportNowMs();
    const stored = viewing.toStored(this.lastStoredMs);
    void this.write(() => this.store(stored));
  }

  private write(change: () => Promise<void>): Promise<void> {
    this.lastWrite = Promise.all([this.lastWrite, change()]).then(
      () => undefined,
      (error) => Log.error(this.reporterId, 'A viewing is not stored', error),
    );
    return this.lastWrite;
  }

  private writeLastWord(): string | undefined {
    const { viewing, sentIds } = this;
    const nowMs = reportNowMs();
    const end = viewing ? { eventId: viewing.eventId, index: viewing.log.index, nowMs } : this.unwrittenEnd;
    if (!end && sentIds.size === 0) return undefined;
    const lastWord: LastWord = { nowMs, ...end, sentIds: [...sentIds] };
    return JSON.stringify(lastWord);
  }
}

function findChannelId(media: MediaObject): string | undefined {
  if (isChannel(media)) return media.id;
  return isEvent(media) ? media.channelId : undefined;
}

function parseLastWord(note: string | undefined): LastWord | undefined {
  return note ? JSON.parse(note) : undefined;
}
