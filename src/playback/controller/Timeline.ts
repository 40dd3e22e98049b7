import { Log } from '../../core/log';
import type { PositionReport } from '../../platform/nativePlayer';
import type { Ad } from '../ads/Ad';
import type { AdBreak } from '../ads/AdBreak';
import type { AdSession } from '../ads/AdSession';
import type { AdSessionInfo } from '../ads/AdSessionInfo';
import { AdBreakType } from '../ads/adTypes';
import type {
  ParameterChange,
  PlaybackParameters,
  PlaybackParametersProvider,
  PlayerRecord,
  StoredPositions,
} from '../playbackRecords';
import type { EventPosition, StreamPosition } from '../positions';
import {
  contentPosition,
  contentToEvent,
  eventPosition,
  eventToContent,
  eventToStream,
  streamPosition,
  streamToEvent,
} from '../positions';

const TAG = 'Timeline';

/** Where a playback stands, and where the advertisements lie. All translation of positions is done here. */
export class Timeline implements PlaybackParametersProvider {
  readonly stored: StoredPositions = {
    beginPosition: eventPosition(0),
    endPosition: eventPosition(0),
    position: eventPosition(0),
    playRate: 1,
  };
  /** Where the last seek has set out from. */
  positionBeforeSeek = streamPosition(0);
  private offset = streamPosition(0);
  /** The seconds skipped forward since the last report, which comes later than the answer to a skip. */
  private unreportedSkip = 0;

  constructor(private readonly getAdSession: () => AdSession | undefined) {}

  /** Once it is known where the advertisements lie. */
  get ads(): AdSessionInfo | undefined {
    const info = this.getAdSession()?.info;
    return info?.initialized ? info : undefined;
  }

  getPosition(): StreamPosition {
    return this.toStream(this.stored.position);
  }

  getPlaybackParameters() {
    const { beginPosition, endPosition, playRate } = this.stored;
    return {
      beginPosition: this.toStream(beginPosition),
      endPosition: this.toStream(endPosition),
      position: this.getPosition(),
      playRate,
    };
  }

  /**
   * For a stream that runs from one programme into the next: the stream position at which the followed one starts. The
   * stored positions and the advertisements move along, and whatever is translated from then on allows for it.
   */
  setOffset(offset: StreamPosition): void {
    const { stored } = this;
    for (const name of ['beginPosition', 'endPosition', 'position'] as const) {
      stored[name] = streamToEvent(this.toStream(stored[name]), offset);
    }
    this.offset = offset;
    this.getAdSession()?.info.setPositionOffset(offset);
  }

  store(report: PositionReport): void {
    this.unreportedSkip = 0;
    this.stored.beginPosition = this.toEvent(report.beginPosition);
    this.stored.endPosition = this.toEvent(report.endPosition);
    this.stored.position = report.position ? this.toEvent(report.position) : eventPosition(this.offset);
  }

  noteDeparture(): void {
    this.positionBeforeSeek = this.getPosition();
  }

  noteSkip(skip = 0): void {
    this.unreportedSkip += Math.max(0, skip);
  }

  /** From a stream position, which is what the timeline of the advertisements counts in too. */
  toEvent(position: number): EventPosition {
    return streamToEvent(streamPosition(position || 0), this.offset);
  }

  toStream(position: EventPosition): StreamPosition {
    return eventToStream(position, this.offset);
  }

  findAd(position = this.stored.position): { ad?: Ad; adBreak?: AdBreak } {
    const adBreak = this.ads?.findAdBreakInPosition(position);
    return { adBreak, ad: this.ads?.findAdInPosition(position, adBreak) };
  }

  /** Where a move forward to this event position must stop, because an advertisement there can't be skipped. */
  findLimit(target: number): EventPosition | undefined {
    const ad = this.ads?.findForwardSkippedAd(this.stored.position, eventPosition(target));
    return ad && this.toEvent(ad.timeOffset);
  }

  /** Where to a change leads, as a stream position. A move forward ends at an advertisement that lies in its way. */
  limitMove({ position, skip }: Pick<ParameterChange, 'position' | 'skip'>): Pick<PlayerRecord, 'position' | 'skip'> {
    return {
      ...(position !== undefined && { position: this.toStream(this.findSeekTarget(position)) }),
      ...(skip !== undefined && { skip: this.limitSkip(skip) }),
    };
  }

  /** Where a seek to a content position leads. */
  private findSeekTarget(position: number): EventPosition {
    const target = contentToEvent(contentPosition(position), this.ads);
    const limit = target >= this.stored.position ? this.findLimit(target) : undefined;
    if (limit === undefined || limit === target) return target;
    Log.info(TAG, `Requested position: ${target}, skipping to position at the start of Ad: ${limit}`);
    return limit;
  }

  private limitSkip(skip: number): number {
    const position = this.stored.position + this.unreportedSkip;
    const limit = skip > 0 ? this.findLimit(position + skip) : undefined;
    if (limit === undefined) return skip;
    const allowed = Math.max(0, limit - position);
    Log.info(TAG, 'Requested skip:', skip, allowed);
    return allowed;
  }

  /** The content position of the advertisements that follow the programme. */
  findPostroll(): number | undefined {
    const postroll = this.ads?.adBreaks.find(({ type }) => type === AdBreakType.PostRoll);
    return postroll && Math.max(0, eventToContent(this.toEvent(postroll.timeOffset), this.ads));
  }

  /** In content positions, or, while an advertisement plays, within that. */
  getShownPositions(): Pick<PlaybackParameters, 'beginPosition' | 'endPosition' | 'position' | 'duration' | 'ad'> {
    const { ads, stored } = this;
    const { ad } = this.findAd();
    if (ad) {
      const { duration } = ad;
      const position = Math.max(0, Math.floor(stored.position - this.toEvent(ad.timeOffset)));
      return { ad, beginPosition: 0, endPosition: duration, position, duration };
    }
    const beginPosition = eventToContent(stored.beginPosition, ads);
    // A window that begins in an earlier programme does not make this one longer.
    const endPosition = eventToContent(eventPosition(stored.endPosition - Math.max(0, stored.beginPosition)), ads);
    const position = eventToContent(stored.position, ads);
    return { beginPosition, endPosition, position, duration: endPosition - beginPosition };
  }
}
