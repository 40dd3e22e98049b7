import type { PlayerReport, ReportedPlaybackState, ReporterEventData } from '../../backoffice/core/RootReporter';
import { viewershipReporterId } from '../../backoffice/core/RootReporter';
import type { Unsubscribe } from '../../core/EventEmitter';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { isChannel, isEvent, isLiveEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlaybackStopReason } from '../../model/media/mediaTypes';
import { WakeupDetectorEvent, ZorvanAppStateEventType } from '../../platform/platformEvents';
import { platformServices } from '../../platform/platformServices';
import { zorvanAppState } from '../../platform/zorvanAppState';
import type { MediaUpdate } from '../../playback/playerEvents';
import { PlayerEvent } from '../../playback/playerEvents';
import type { PackageContent } from '../packages/AnalyticsClient';
import { createEventFacts } from '../packages/eventFacts';
import { StoringReporter } from '../packages/StoringReporter';
import { AssetType, EventType } from '../protocol/reports';
import { reportNowMs } from '../reportClock';
import { StoredViewings } from './StoredViewings';
import type { StoredViewing } from './ViewershipEvent';
import { findAssetType, ViewershipEvent } from './ViewershipEvent';
import { findErrorCode } from './viewershipErrors';

/** Into the next programme by playing on. What is further in was reached by a move. */
const LATEST_ENTRY_MS = 5 * SECOND_MS;

const ENDS: readonly PlayerEvent[] = [PlayerEvent.StopRequested, PlayerEvent.Stopped, PlayerEvent.Error];
const PROOFS_OF_PLAYING: readonly PlayerEvent[] = [PlayerEvent.PlayerViewSwitched, PlayerEvent.PositionChanged];

/** Records what is watched, to the second: what a viewer pays for, and what its makers are paid by. */
export class ViewershipReporter extends StoringReporter<StoredViewing> {
  readonly events = new StoredViewings();
  private readonly cleanups: Unsubscribe[] = [];
  private viewing?: ViewershipEvent;
  /** Of the channel that plays, also while it is only a preview. */
  private onAir?: { readonly channelId: string; readonly programme: EventObject };
  /** Until the next playback begins. */
  private isOver = true;
  private lastStoredMs = 0;
  private lastHeardMs = 0;

  constructor() {
    super(viewershipReporterId);
  }

  override async initialize(): Promise<void> {
    const noteReturn = () => this.interrupt();
    const appState = zorvanAppState.addEventListener(ZorvanAppStateEventType.Change, (state) => {
      if (state === 'active' && !platformServices.lifecycle.playsInBackground) noteReturn();
    });
    this.cleanups.push(appState.remove, mw.wakeupDetector.on(WakeupDetectorEvent.Wakeup, noteReturn));
    await this.events.open(() => this.close(EventType.StopPlayback));
  }

  override async uninitialize(): Promise<void> {
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.close(EventType.StopPlayback);
    await super.uninitialize();
  }

  override async handleLogoutEvent(): Promise<void> {
    this.close(EventType.StopPlayback);
    this.isOver = true;
  }

  override handleBeforeLogoutEvent(): Promise<void> {
    return this.handleLogoutEvent();
  }

  override findCurrentEventData(reporterId: string): ReporterEventData | undefined {
    return reporterId === this.reporterId ? this.viewing : undefined;
  }

  override handlePlayerEvent(report: PlayerReport, state: ReportedPlaybackState): void {
    const { media, contentType, contentPosition, isPreview } = state;
    if (findAssetType(media, contentType) === undefined) return;
    // The detector itself notices it a minute late, when the sleep would count as watched.
    if (reportNowMs() - this.lastHeardMs > MINUTE_MS && mw.wakeupDetector.hasJustWokenUp()) this.interrupt();
    this.lastHeardMs = reportNowMs();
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

  pack(viewings: readonly StoredViewing[]): PackageContent {
    return { viewershipEvent: viewings.map(({ status: _status, ...viewing }) => viewing) };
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
    if (viewing.isBeforeProgramme && !updatedOnPositionChangeRequest) {
      viewing.correctProgramme(event);
      return;
    }
    const nowMs = reportNowMs();
    const endMs = viewing.programme?.end?.getTime();
    const enteredMs = changedPosition * SECOND_MS - event.start.getTime();
    const isEntered = !updatedOnPositionChangeRequest && enteredMs >= 0 && enteredMs < LATEST_ENTRY_MS;
    const playsOn = isEntered && viewing.isLive && endMs !== undefined;
    const index = playsOn ? viewing.toIndex(endMs / SECOND_MS) : viewing.log.index;
    this.close(EventType.EndOfContent, { index, nowMs });
    const media = isEvent(state.media) ? event : state.media;
    const positionOfMove = viewing.isLive ? changedPosition : state.contentPosition;
    this.open({ ...state, media }, playsOn ? event.start.getTime() / SECOND_MS : positionOfMove, 0);
  }

  private open(state: ReportedPlaybackState, position?: number, startUpTime?: number): void {
    const { media, contentType, transactionType } = state;
    const facts = createEventFacts();
    const isLive = findAssetType(media, contentType) === AssetType.Live;
    this.viewing = new ViewershipEvent({
      ...facts,
      media,
      contentType,
      transactionType,
      startUpTime,
      programme: this.onAir?.channelId === findChannelId(media) ? this.onAir?.programme : undefined,
      position: position ?? (isLive ? facts.eventTimestamp / SECOND_MS : 0),
      LCN: mw.catalog.getChannelById(findChannelId(media) ?? '')?.lcn,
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

  /** The device has slept, or shown something else. */
  private interrupt(): void {
    this.close(EventType.BackFromBackground, { nowMs: this.lastHeardMs });
  }

  private close(eventType: EventType, at: { index?: number; nowMs?: number } = {}, errorCode?: number): void {
    const { viewing } = this;
    if (!viewing) return;
    this.viewing = undefined;
    const { index = viewing.log.index, nowMs = reportNowMs() } = at;
    this.store(viewing.close(eventType, index, nowMs, errorCode));
  }

  private save(viewing: ViewershipEvent): void {
    this.lastStoredMs = reportNowMs();
    this.store(viewing.toStored(this.lastStoredMs));
  }

  private store(viewing: StoredViewing): void {
    this.events.put(viewing);
    void this.events.save();
  }
}

function findChannelId(media: MediaObject): string | undefined {
  if (isChannel(media)) return media.id;
  return isEvent(media) ? media.channelId : undefined;
}
