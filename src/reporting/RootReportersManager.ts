/*
 * Turns the stream of player events into viewings, and gives its reporters both the events and the
 * steps of a viewing: begin, picture, programme, end. Each event enters through handlePlayerEvent,
 * which lets `follow` open or update the viewing, passes the event on together with it, and closes
 * it if the event ends the playback. Steps that an event causes therefore precede it, except the
 * end found in the event itself, which comes after. Previews have no viewing, though their events
 * are passed on.
 */
import type { PlayerReport, ReportedPlaybackState } from '../backoffice/core/RootReporter';
import { isErrorOfType } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import type { EventObject } from '../model/media/EventObject';
import { isChannel, isEvent, isLiveEvent, isSingleRecording } from '../model/media/guards';
import type { MediaObject } from '../model/media/MediaObject';
import { PlaybackStopReason } from '../model/media/mediaTypes';
import { PlayerEvent } from '../playback/playerEvents';
import type { AbstractReporter } from './AbstractReporter';
import { StandaloneReportersManager } from './StandaloneReportersManager';
import type { Viewing, ViewingEnd } from './viewing';

/**
 * Used where no event gives a reason: a new start, a change to a preview, or a plain stop.
 */
const LEFT: ViewingEnd = { name: 'end', reason: PlaybackStopReason.UserAction };

/** Stands in front of all reporters, and says once for them all what the viewer watches, from when to when. */
export class RootReportersManager extends StandaloneReportersManager {
  /** From the start of a playback to its end, be it watched or a preview. */
  private isUnderWay = false;
  /**
   * Also set during a preview. A preview brought to the front thus gets its 'picture' together
   * with 'begin', since no further Ready need come.
   */
  private hasPicture = false;
  /** The last one that a channel has told of. */
  private onAir?: EventObject;
  /**
   * Present from 'begin' to 'end'. The object stays the same while its programme changes.
   */
  private viewing?: Viewing;
  /**
   * At a new Initialize the state already describes the next playback, so the old viewing is
   * closed with this one.
   */
  private lastState?: ReportedPlaybackState;

  constructor(reporters: readonly AbstractReporter[]) {
    super('RootReportersManager', reporters);
  }

  override handlePlayerEvent(report: PlayerReport, state: ReportedPlaybackState): void {
    const { name, payload } = report;
    const end = findEnd(report);
    if (name === PlayerEvent.Initialize) {
      this.leave(LEFT);
      this.isUnderWay = true;
      this.hasPicture = false;
    }
    if (name === PlayerEvent.MediaUpdate && payload) this.onAir = payload.event;
    if (state.isPreview) this.leave(LEFT);
    else if (this.isUnderWay && !end) this.follow(report, state);
    // Only after `follow`, which tells of the picture while this is still false. A second Ready
    // then tells nothing.
    if (name === PlayerEvent.Ready) this.hasPicture = true;
    this.lastState = state;
    super.handlePlayerEvent(report, state, this.viewing);
    if (!end) return;
    // Events that trail in after the end open no new viewing. A Stopped that follows a
    // StopRequested finds none to close, so the first reason stands.
    this.isUnderWay = false;
    this.leave(end);
  }

  private follow({ name, payload }: PlayerReport, state: ReportedPlaybackState): void {
    // A position of 0 counts as unknown here.
    const position = name === PlayerEvent.Initialize ? payload.position : state.contentPosition || undefined;
    const viewing = this.viewing ?? this.begin(state, position);
    if (name === PlayerEvent.Ready && !this.hasPicture) this.handleViewing({ name: 'picture' }, state, viewing);
    if (name !== PlayerEvent.MediaUpdate || !payload || isLiveEvent(state.media)) return;
    // If `begin` has just taken the programme from this same update, the ids agree and no change
    // is told.
    if (payload.event.id === viewing.programme?.id) return;
    viewing.programme = payload.event;
    this.handleViewing({ name: 'programme', update: payload }, state, viewing);
  }

  private begin(state: ReportedPlaybackState, position: number | undefined): Viewing {
    const { hasPicture } = this;
    const viewing: Viewing = { programme: findProgramme(state.media, this.onAir) };
    this.viewing = viewing;
    this.handleViewing({ name: 'begin', position, hasPicture }, state, viewing);
    if (hasPicture) this.handleViewing({ name: 'picture' }, state, viewing);
    return viewing;
  }

  private leave(end: ViewingEnd): void {
    const { viewing, lastState } = this;
    this.viewing = undefined;
    if (viewing && lastState) this.handleViewing(end, lastState, viewing);
  }
}

function findProgramme(media: MediaObject, onAir: EventObject | undefined): EventObject | undefined {
  if (isEvent(media)) return media;
  if (isSingleRecording(media)) return media.event;
  // What was last on air may belong to the channel watched before, so it counts only for its own
  // channel.
  return isChannel(media) && onAir?.channelId === media.id ? onAir : undefined;
}

function findEnd({ name, payload }: PlayerReport): ViewingEnd | undefined {
  switch (name) {
    case PlayerEvent.StopRequested:
      return { name: 'end', ...payload };
    case PlayerEvent.Stopped:
      return LEFT;
    case PlayerEvent.Error:
      // A device tells of these for its log, and plays on.
      if (isErrorOfType(payload, MWErrorType.NativePlayerErrorToLogOnly)) return undefined;
      return { name: 'end', reason: PlaybackStopReason.Error, error: payload };
    default:
      return undefined;
  }
}
