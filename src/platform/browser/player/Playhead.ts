import type shaka from 'shaka-player';
import { broadcastNowMs, hasServerTime } from '../../../core/serverClock';
import { DAY_MS, MINUTE_MS, SECOND_MS } from '../../../core/time';
import type { BufferedRange, PositionReport, Thumbnail } from '../../nativePlayer';
import type { Boundaries } from '../../playbackWindow';
import { countsFromEpoch, narrowToBoundaries, nearestInWindow } from '../../playbackWindow';
import { findThumbnail } from './thumbnails';

/** No live stream is older than the year 2001, and nothing else lasts thirty years. */
export function isDate(position: number): boolean {
  return position > 1e9;
}

/** How far the date of a live edge may be off the clock. Encoders at times tell the local hour as UTC. */
const DATE_TOLERANCE_S = (5 * MINUTE_MS) / SECOND_MS;

/**
 * Where position 0 lies in the element's time. A programme that was cut out of its channel may count from 1970, or from
 * its encoder's start. A range that begins within the first day has only lost its beginning, and counts from 0.
 */
export function findBeginning(seekRangeStart: number): number {
  return seekRangeStart > DAY_MS / SECOND_MS ? seekRangeStart : 0;
}

/** Translates between the element's time and the positions of the reports, for one stream that is loaded. */
export class Playhead {
  readonly isLive: boolean;
  private readonly beginning: number;
  /**
   * Of a live stream, by its last date that was right. Until there is one, its edge is taken for the present, once, so that
   * positions don't jitter.
   */
  private offset: number | undefined;
  /** Where a move leads, in the element's time, until the element tells that it is on its way. */
  private target: number | undefined;
  /** How much of the stream has gone by while it was locked, and so stood still. */
  private missedS = 0;

  constructor(
    private readonly player: shaka.Player,
    private readonly video: HTMLVideoElement,
    contentType: string | undefined,
    private readonly getBoundaries: () => Boundaries,
  ) {
    this.isLive = countsFromEpoch(contentType, player.isLive());
    this.beginning = findBeginning(player.seekRange().start);
  }

  read(): PositionReport {
    const { start, end } = this.player.seekRange();
    const offset = this.getOffset();
    const position = this.video.currentTime + this.missedS + offset;
    return narrowToBoundaries(
      { beginPosition: start + offset, endPosition: end + offset, position },
      this.getBoundaries(),
    );
  }

  getReport(): PositionReport {
    const positions = this.read();
    const { position } = positions;
    const loaded = this.getBufferedRanges().find(({ start, end }) => start <= position && position <= end);
    return { ...positions, bufferedPosition: loaded?.end ?? position };
  }

  get hasMissed(): boolean {
    return this.missedS > 0;
  }

  miss(seconds: number): void {
    this.missedS += seconds;
  }

  moveTo(position: number): void {
    this.target = nearestInWindow(position, this.read()) - this.getOffset();
    this.video.currentTime = this.target;
    this.missedS = 0;
  }

  onSeeking(): void {
    this.target = undefined;
  }

  /** To the library, a move soon after another may look like a gap before what is loaded, which it jumps. */
  onGapJumped(): void {
    if (this.target !== undefined) this.video.currentTime = this.target;
  }

  getBufferedRanges(): BufferedRange[] {
    const offset = this.getOffset();
    return this.player.getBufferedInfo().total.map(({ start, end }) => ({ start: start + offset, end: end + offset }));
  }

  findThumbnail(position: number): Promise<Thumbnail | undefined> {
    return findThumbnail(this.player, nearestInWindow(position, this.read()) - this.getOffset());
  }

  private getOffset(): number {
    if (!this.isLive) return -this.beginning;
    const dateS = (this.player.getPlayheadTimeAsDate()?.getTime() ?? 0) / SECOND_MS;
    const { end } = this.player.seekRange();
    const offsetByDate = dateS - this.video.currentTime;
    const offsetByClock = broadcastNowMs() / SECOND_MS - end;
    if (isDate(dateS)) {
      // Where the device itself plays the format, the edge may be known only after the first picture.
      if (end === 0) return offsetByDate;
      const isRight = !hasServerTime() || Math.abs(offsetByDate - offsetByClock) < DATE_TOLERANCE_S;
      if (isRight) this.offset = offsetByDate;
    }
    this.offset ??= offsetByClock;
    return this.offset;
  }
}
