import type { PlayerReport } from '../../backoffice/core/RootReporter';
import { SECOND_MS } from '../../core/time';
import type { Ad } from '../../playback/ads/Ad';
import type { PositionChange } from '../../playback/playbackRecords';
import { PlayerEvent } from '../../playback/playerEvents';
import type { EventType, SessionRunLogItem } from '../protocol/reports';
import { SessionRunLogAssetPlayed, SessionRunLogPlaybackMode, SessionRunLogStopReason } from '../protocol/reports';

const { Play, Pause, SkipFwd, SkipBack, FastForward, Rewind, Freeze } = SessionRunLogPlaybackMode;
const { MAIN, AD } = SessionRunLogAssetPlayed;

/** What plays by itself gets no further between two reports of its position, unless these come late. */
const LONGEST_STEP_MS = 2 * SECOND_MS;
/** While it plays, a position comes each second. */
const LONGEST_SILENCE_MS = 2 * SECOND_MS;
/** Players are not more exact. */
const SHORTEST_MOVE_MS = SECOND_MS / 2;

export interface Moment {
  readonly nowMs: number;
  /** In milliseconds, as those of the viewing. */
  readonly index: number;
}

/** What was played of a viewing, from where to where, and why each segment has ended. */
export class SessionRunLog {
  readonly items: SessionRunLogItem[];
  /** What goes on after a move. */
  private mode: SessionRunLogPlaybackMode.Play | SessionRunLogPlaybackMode.Pause = Play;
  /** Before the last report of a position, since that of a move comes before the move itself. */
  private indexBefore: number;
  private wasFarOff = false;
  /** When it was last known where the content stands. Before the first picture nobody knows. */
  private heardMs = Number.POSITIVE_INFINITY;
  private bufferingSinceMs?: number;

  constructor(
    private readonly assetId: string,
    { nowMs, index }: Moment,
    plays = false,
  ) {
    if (plays) this.heardMs = nowMs;
    this.items = [this.createItem(Play, { nowMs, index })];
    this.indexBefore = index;
  }

  /** Where the content stands, also during an advertisement. */
  get index(): number {
    return this.items.findLast(({ assetPlayed }) => assetPlayed === MAIN)?.stopIndex ?? 0;
  }

  /** Only the first picture shows where a viewing begins. */
  moveStart(index: number): void {
    const [first] = this.items;
    if (!first || this.items.length > 1) return;
    first.startIndex = index;
    first.stopIndex = index;
    this.indexBefore = index;
  }

  /** For indexes that count from another programme. */
  shift(shiftMs: number): void {
    for (const item of this.items) {
      item.startIndex += shiftMs;
      item.stopIndex += shiftMs;
    }
    this.indexBefore += shiftMs;
  }

  handle({ name, payload }: PlayerReport, moment: Moment): void {
    switch (name) {
      case PlayerEvent.Buffering:
        this.noteStandstill(moment);
        this.bufferingSinceMs ??= moment.nowMs;
        break;
      case PlayerEvent.Ready:
      case PlayerEvent.Buffered:
        this.endBuffering(moment.nowMs);
        this.heardMs = moment.nowMs;
        break;
      case PlayerEvent.PositionChanged:
        this.follow(moment, payload);
        this.heardMs = moment.nowMs;
        break;
      case PlayerEvent.Rewinding:
        if (!this.isInAd) this.begin(payload.delta > 0 ? FastForward : Rewind, moment.nowMs, payload.delta);
        break;
      case PlayerEvent.RewindStopped:
        if (!this.isWinding) break;
        this.current.stopIndex = moment.index;
        this.begin(this.mode, moment.nowMs);
        break;
      case PlayerEvent.ParametersChanged:
        if (payload.position !== undefined) this.move(moment);
        if (payload.playRate !== undefined) this.changeMode(payload.playRate, moment.nowMs);
        break;
    }
  }

  close(reason: EventType, { nowMs, index }: Moment, errorCode?: number): void {
    this.noteStandstill({ nowMs, index });
    const isFrozen = this.freeze(nowMs);
    if (!isFrozen) this.noteWait(nowMs);
    const { current } = this;
    const hasPlayedOn = current.playbackMode === Play && !this.isMoved({ nowMs, index });
    if (!isFrozen && current.assetPlayed === MAIN && hasPlayedOn) current.stopIndex = index;
    current.endTime = timeOf(nowMs);
    current.stopReason = reason;
    if (errorCode !== undefined) current.errorCode = errorCode;
  }

  private get current(): SessionRunLogItem {
    return this.items.at(-1) as SessionRunLogItem;
  }

  private get isInAd(): boolean {
    return this.current.assetPlayed === AD;
  }

  private get hasPlayed(): boolean {
    return this.current.stopIndex - this.current.startIndex >= SHORTEST_MOVE_MS;
  }

  private get isWinding(): boolean {
    return this.current.playbackMode === FastForward || this.current.playbackMode === Rewind;
  }

  /** Further than by playing on, also where the page has hung meanwhile. */
  private isMoved({ nowMs, index }: Moment): boolean {
    const { stopIndex, playbackMode } = this.current;
    const step = index - stopIndex;
    const playedMs = playbackMode === Play ? (this.bufferingSinceMs ?? nowMs) - this.heardMs : 0;
    return step <= -SHORTEST_MOVE_MS || step >= Math.max(LONGEST_STEP_MS, playedMs + SECOND_MS);
  }

  private follow({ nowMs, index }: Moment, { ad, adSessionId }: PositionChange): void {
    if (ad) {
      this.followAd(ad, adSessionId, { nowMs, index });
      return;
    }
    if (this.isInAd) {
      this.end(SessionRunLogStopReason.AssetChange, nowMs);
      // A move may have followed on it at once.
      this.items.push(this.createItem(this.mode, { nowMs, index: this.index }));
    }
    const { current } = this;
    this.indexBefore = current.stopIndex;
    if (this.isWinding) {
      current.stopIndex = index;
      return;
    }
    const isBuffering = this.bufferingSinceMs !== undefined;
    const isFarOff = this.isMoved({ nowMs, index });
    this.noteStandstill({ nowMs, index });
    // A move tells of itself before the next position. This one was the player's own.
    if (isFarOff && this.wasFarOff) this.move({ nowMs, index });
    else if (!isFarOff && current.playbackMode === Play) current.stopIndex = Math.max(index, current.stopIndex);
    this.wasFarOff = isFarOff && !this.wasFarOff;
    if (!isBuffering) this.endBuffering(nowMs);
  }

  /** A page that has hung hears too late, or never, that its picture stood still. */
  private noteStandstill(moment: Moment): void {
    const { playbackMode, stopIndex } = this.current;
    if (playbackMode !== Play || this.isMoved(moment)) return;
    const stoodMs = moment.nowMs - this.heardMs - (moment.index - stopIndex);
    if (stoodMs > LONGEST_SILENCE_MS) this.bufferingSinceMs ??= moment.nowMs - stoodMs;
  }

  private followAd({ id, sequence }: Ad, adSessionId: string | undefined, { nowMs, index }: Moment): void {
    const { current } = this;
    const isSame = this.isInAd && current.assetId === id && current.vastAdIndex === sequence;
    if (!this.isInAd && this.isMoved({ nowMs, index })) {
      // A move over a break of advertisements ends in it.
      this.indexBefore = current.stopIndex;
      this.move({ nowMs, index });
    }
    if (!isSame) {
      this.end(SessionRunLogStopReason.AssetChange, nowMs);
      const item = this.createItem(Play, { nowMs, index });
      this.items.push({ ...item, assetId: id, assetPlayed: AD, adSessionId, vastAdIndex: sequence });
    }
    this.current.endTime = timeOf(nowMs);
  }

  private move({ nowMs, index }: Moment): void {
    this.wasFarOff = false;
    const { current, indexBefore } = this;
    if (this.isInAd || this.isWinding || Math.abs(index - indexBefore) < SHORTEST_MOVE_MS) return;
    if (current.stopIndex !== current.startIndex) current.stopIndex = Math.max(indexBefore, current.startIndex);
    this.begin(index > current.stopIndex ? SkipFwd : SkipBack, nowMs, 0);
    this.current.stopIndex = index;
    this.begin(this.mode, nowMs);
    this.indexBefore = index;
  }

  private changeMode(playRate: number, nowMs: number): void {
    this.mode = playRate === 0 ? Pause : Play;
    const isSame = this.current.playbackMode === this.mode;
    if (!isSame && !this.isInAd && !this.isWinding) this.begin(this.mode, nowMs, playRate);
  }

  /** Ends the current segment, and begins another where that has ended. */
  private begin(mode: SessionRunLogPlaybackMode, nowMs: number, speed = mode === Play ? 1 : 0): void {
    const { bufferingSinceMs = nowMs } = this;
    if (mode !== Freeze && nowMs - bufferingSinceMs >= SHORTEST_MOVE_MS) {
      // Whoever waits may pause or move on.
      if (!this.freeze(nowMs)) this.noteWait(nowMs);
      this.bufferingSinceMs = nowMs;
    }
    const { stopIndex } = this.current;
    // The two enumerations have the same words.
    this.end(mode as string as SessionRunLogStopReason, nowMs);
    this.heardMs = nowMs;
    this.items.push({ ...this.createItem(mode, { nowMs, index: stopIndex }), speed });
  }

  private end(reason: SessionRunLogStopReason, nowMs: number): void {
    this.current.endTime = timeOf(nowMs);
    this.current.stopReason = reason;
  }

  private endBuffering(nowMs: number): void {
    if (this.bufferingSinceMs === undefined) return;
    if (this.freeze(nowMs)) this.begin(Play, nowMs);
    else this.noteWait(nowMs);
    this.bufferingSinceMs = undefined;
  }

  /** For the first picture of a segment. */
  private noteWait(nowMs: number): void {
    const { current, bufferingSinceMs } = this;
    if (bufferingSinceMs === undefined || this.hasPlayed || current.playbackMode !== Play) return;
    const waitMs = (current.bufferingTime ?? 0) * SECOND_MS + nowMs - bufferingSinceMs;
    current.bufferingTime = Math.round(waitMs / 10) / 100;
  }

  /** Whether the picture has stood still in the middle of a segment. */
  private freeze(nowMs: number): boolean {
    const { current, bufferingSinceMs } = this;
    const isStall = current.playbackMode === Play && this.hasPlayed;
    if (!bufferingSinceMs || !isStall || bufferingSinceMs < Date.parse(current.startTime)) return false;
    this.begin(Freeze, bufferingSinceMs);
    this.current.endTime = timeOf(nowMs);
    return true;
  }

  private createItem(playbackMode: SessionRunLogPlaybackMode, { nowMs, index }: Moment): SessionRunLogItem {
    return {
      assetId: this.assetId,
      assetPlayed: MAIN,
      playbackMode,
      startIndex: index,
      stopIndex: index,
      speed: playbackMode === Play ? 1 : 0,
      stopReason: SessionRunLogStopReason.EndOfSession,
      startTime: timeOf(nowMs),
      endTime: timeOf(nowMs),
    };
  }
}

function timeOf(ms: number): string {
  return new Date(ms).toISOString();
}
