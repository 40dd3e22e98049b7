/*
 * Turns the steps of a viewing and the events of the player into stored viewership reports. At
 * most one viewing is current; it is saved on opening, at the first picture, when its log grows
 * and at intervals, so that little is lost if the page dies. Steps open it, follow the guide and
 * end it, while player events feed its run log. Before either is handled, a check for a rest of
 * the device closes what was open at the last moment heard. Closing takes the viewing out of the
 * reporter before storing it, so a second attempt to close does nothing.
 */
import type { PlayerReport, ReportedPlaybackState, ReporterEventData } from '../../backoffice/core/RootReporter';
import { viewershipReporterId } from '../../backoffice/core/RootReporter';
import type { Unsubscribe } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { isChannel, isEvent } from '../../model/media/guards';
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
import type { Viewing, ViewingStep } from '../viewing';
import { StoredViewings } from './StoredViewings';
import type { StoredViewing } from './ViewershipEvent';
import { findAssetType, ViewershipEvent } from './ViewershipEvent';
import { findErrorCode } from './viewershipErrors';

/** Into the next programme by playing on. What is further in was reached by a move. */
const LATEST_ENTRY_MS = 5 * SECOND_MS;

/** Records what is watched, to the second: what a viewer pays for, and what its makers are paid by. */
export class ViewershipReporter extends StoringReporter<StoredViewing> {
  readonly events = new StoredViewings();
  private readonly cleanups: Unsubscribe[] = [];
  /**
   * Unset between viewings and also after a rest. `isOver` tells the two apart, since after a rest
   * playback may go on.
   */
  private viewing?: ViewershipEvent;
  /**
   * The latest one told, kept apart from the viewing because `open` needs it for the next.
   */
  private programme?: EventObject;
  /** Until the next one begins. */
  private isOver = true;
  private lastStoredMs = 0;
  /**
   * When the last event or step came in. After a rest this is where the viewing ends, so it must
   * not be renewed before that has been looked at.
   */
  private lastHeardMs = 0;

  constructor() {
    super(viewershipReporterId);
  }

  override async initialize(): Promise<void> {
    const noteReturn = () => this.interrupt();
    // Returning to the foreground interrupts the viewing unless the platform plays in the
    // background, where it may have gone on all the while.
    const appState = zorvanAppState.addEventListener(ZorvanAppStateEventType.Change, (state) => {
      if (state === 'active' && !platformServices.lifecycle.playsInBackground) noteReturn();
    });
    this.cleanups.push(appState.remove, mw.wakeupDetector.on(WakeupDetectorEvent.Wakeup, noteReturn));
    // The store gets a way to end the current viewing as a stop, which puts its closed form into
    // that same store.
    await this.events.open(() => this.close(EventType.StopPlayback));
  }

  override async uninitialize(): Promise<void> {
    // Emptying the list as it is read keeps a second call from removing the listeners twice.
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.close(EventType.StopPlayback);
    await super.uninitialize();
  }

  override async handleLogoutEvent(): Promise<void> {
    this.close(EventType.StopPlayback);
    // Without this, a late position event would open a new viewing after the sign-out.
    this.isOver = true;
  }

  override handleBeforeLogoutEvent(): Promise<void> {
    return this.handleLogoutEvent();
  }

  override findCurrentEventData(reporterId: string): ReporterEventData | undefined {
    return reporterId === this.reporterId ? this.viewing : undefined;
  }

  override handleViewing(step: ViewingStep, state: ReportedPlaybackState, { programme }: Viewing): void {
    // Comes first, so that a viewing from before a rest is closed before the step opens or changes
    // one.
    this.noteRest();
    // Set ahead of the steps, because `open` reads it for the new viewing.
    this.programme = programme;
    switch (step.name) {
      case 'begin':
        this.isOver = false;
        // With a picture already there, as after a preview, the start-up time is 0. Otherwise it
        // stays undefined until the picture comes.
        this.open(state, step.position, step.hasPicture ? 0 : undefined);
        break;
      case 'picture':
        if (this.viewing) this.begin(this.viewing, state);
        break;
      case 'programme':
        this.followGuide(step.update, state);
        break;
      case 'end':
        if (step.reason === PlaybackStopReason.UserAction) this.end(EventType.StopPlayback, state);
        else this.end(EventType.ErrorDuringPlayback, state, step.error);
        break;
    }
  }

  override handlePlayerEvent(report: PlayerReport, state: ReportedPlaybackState, watched?: Viewing): void {
    this.noteRest();
    if (!watched) return;
    const { contentPosition } = state;
    // It has outlasted a rest of the device.
    if (!this.viewing && !this.isOver && report.name === PlayerEvent.PositionChanged) {
      // The picture is already there, hence a start-up time of 0. A position of 0 is passed on as
      // unknown, and `open` then takes the present time for live content and 0 for the rest.
      this.open(state, contentPosition || undefined, 0);
    }
    const { viewing } = this;
    if (!viewing) return;
    const segmentCount = viewing.log.items.length;
    // Before the first picture the log hears of buffering only; after it, of every event that gets
    // here.
    if (viewing.startUpTime !== undefined || report.name === PlayerEvent.Buffering) {
      viewing.log.handle(report, { nowMs: reportNowMs(), index: viewing.toIndex(contentPosition) });
    }
    if (report.name === PlayerEvent.ParametersChanged) viewing.contentLocation = state.contentType;
    if (report.name === PlayerEvent.EndOfContent) this.end(EventType.EndOfContent, state);
    const intervalMs = mw.configuration.reportingEventsUpdateInterval * SECOND_MS;
    // With an interval of 10, a viewing saved at second 1 is due again from second 11, at the next
    // event. An interval of 0 turns these saves off, and only new segments cause one here.
    const isDue = intervalMs > 0 && reportNowMs() - this.lastStoredMs >= intervalMs;
    // The end of the content may have closed the viewing just above. Saving it again then would be
    // pointless, so it has to be still the current one.
    if (this.viewing === viewing && (isDue || viewing.log.items.length > segmentCount)) this.save(viewing);
  }

  pack(viewings: readonly StoredViewing[]): PackageContent {
    // The status serves the store alone and is not part of what is sent.
    return { viewershipEvent: viewings.map(({ status: _status, ...viewing }) => viewing) };
  }

  private begin(viewing: ViewershipEvent, state: ReportedPlaybackState): void {
    viewing.playbackSessionId = state.playbackSessionId;
    viewing.transactionType = state.transactionType;
    // A viewing opened with its picture has a start-up time of 0, which must not be replaced by
    // its present age.
    if (viewing.startUpTime === undefined) viewing.begin(state.contentPosition, reportNowMs());
    this.save(viewing);
  }

  /** Another programme is another viewing. */
  private followGuide(update: MediaUpdate, state: ReportedPlaybackState): void {
    const { event, changedPosition, updatedOnPositionChangeRequest } = update;
    const { viewing } = this;
    if (!viewing) return;
    // Nothing has been seen yet, so the programme can simply be replaced.
    if (viewing.startUpTime === undefined) {
      viewing.tellProgramme(event);
      return;
    }
    // The picture lies before the programme named so far, so the new one corrects the name. After
    // a requested change of position it is a move and not a correction.
    if (viewing.isBeforeProgramme && !updatedOnPositionChangeRequest) {
      viewing.correctProgramme(event);
      return;
    }
    const nowMs = reportNowMs();
    const endMs = viewing.programme?.end?.getTime();
    const enteredMs = changedPosition * SECOND_MS - event.start.getTime();
    // At 2 seconds into the new programme it was entered by playing on; at 10 minutes, or before
    // its start, it was reached by a move.
    const isEntered = !updatedOnPositionChangeRequest && enteredMs >= 0 && enteredMs < LATEST_ENTRY_MS;
    const playsOn = isEntered && viewing.isLive && endMs !== undefined;
    // Updates may come a little late. When playing on, the old viewing stops at the end of its
    // programme and the new one starts at the beginning of its own, so the seconds between count
    // for the new one. After a move, the old one stops at the last index of its log.
    const index = playsOn ? viewing.toIndex(endMs / SECOND_MS) : viewing.log.index;
    this.close(EventType.EndOfContent, { index, nowMs });
    const media = isEvent(state.media) ? event : state.media;
    const positionOfMove = viewing.isLive ? changedPosition : state.contentPosition;
    this.open({ ...state, media }, playsOn ? event.start.getTime() / SECOND_MS : positionOfMove, 0);
  }

  private open(state: ReportedPlaybackState, position?: number, startUpTime?: number): void {
    const { media, contentType, transactionType } = state;
    // Content without an asset type leaves the reporter as it was, with nothing opened or stored.
    if (findAssetType(media, contentType) === undefined) return;
    const facts = createEventFacts();
    const isLive = findAssetType(media, contentType) === AssetType.Live;
    this.viewing = new ViewershipEvent({
      ...facts,
      media,
      contentType,
      transactionType,
      startUpTime,
      programme: this.programme,
      position: position ?? (isLive ? facts.eventTimestamp / SECOND_MS : 0),
      LCN: mw.catalog.getChannelById(findChannelId(media) ?? '')?.lcn,
    });
    this.viewing.playbackSessionId = state.playbackSessionId;
    // Stored at once, so that even a page that dies before the first picture leaves a record.
    this.save(this.viewing);
  }

  private end(eventType: EventType, { contentPosition }: ReportedPlaybackState, error?: unknown): void {
    const { viewing } = this;
    // Set even when nothing is open, so that a position event told afterwards can't start another
    // viewing.
    this.isOver = true;
    if (!viewing) return;
    // Before the first picture the player's position says nothing about what was seen, so the
    // log's own index stands.
    const index = viewing.startUpTime === undefined ? viewing.log.index : viewing.toIndex(contentPosition);
    const errorCode = eventType === EventType.ErrorDuringPlayback ? findErrorCode(error) : undefined;
    this.close(eventType, { index, nowMs: reportNowMs() }, errorCode);
  }

  /** The detector itself notices a sleep a minute late, when it would count as watched. */
  private noteRest(): void {
    // Both are needed: a long silence alone may be a pause. The interruption has to use the old
    // `lastHeardMs`, which the next statement renews.
    if (reportNowMs() - this.lastHeardMs > MINUTE_MS && mw.wakeupDetector.hasJustWokenUp()) this.interrupt();
    this.lastHeardMs = reportNowMs();
  }

  /** The device has slept, or shown something else. */
  private interrupt(): void {
    // `isOver` stays as it is, so the next position event opens another viewing if playback goes
    // on.
    this.close(EventType.BackFromBackground, { nowMs: this.lastHeardMs });
  }

  private close(eventType: EventType, at: { index?: number; nowMs?: number } = {}, errorCode?: number): void {
    const { viewing } = this;
    if (!viewing) return;
    this.viewing = undefined;
    // What the caller leaves out falls back to the last index of the log and to the present time.
    const { index = viewing.log.index, nowMs = reportNowMs() } = at;
    this.store(viewing.close(eventType, index, nowMs, errorCode));
  }

  private save(viewing: ViewershipEvent): void {
    // Every save restarts the interval, also one caused by a new segment.
    this.lastStoredMs = reportNowMs();
    this.store(viewing.toStored(this.lastStoredMs));
  }

  private store(viewing: StoredViewing): void {
    // The viewing is handed over at once, while the writing goes on without anyone waiting for it.
    this.events.put(viewing);
    void this.events.save();
  }
}

function findChannelId(media: MediaObject): string | undefined {
  // A film belongs to no channel, so it gets none and is reported without a channel number.
  if (isChannel(media)) return media.id;
  return isEvent(media) ? media.channelId : undefined;
}
