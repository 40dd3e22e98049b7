/*
 * Holds one viewing while it is watched and turns it into the flat record that is stored and
 * reported. Positions come in as seconds and are kept as millisecond indexes, counted from the
 * start of the content or, for live playback, from the start of the programme. The event and its
 * run log each hold such indexes, so whatever moves the start or changes the programme has to move
 * both. A viewing starts open, may be written out many times as it stands, and gets its final
 * type, error and stop when it is closed.
 */
import type { EventObject } from '../../model/media/EventObject';
import { isChannel, isEvent, isLiveEvent } from '../../model/media/guards';
import type { LiveEventObject } from '../../model/media/LiveEventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { ContentType } from '../../model/media/mediaTypes';
import type { AnalyticsPayloadEvent, ViewershipPayloadEvent } from '../protocol/reports';
import { AssetType, DistributionType, EventType } from '../protocol/reports';
import { SessionRunLog } from './SessionRunLog';

/**
 * Content types left out have no asset type, and `ViewershipReporter` opens no viewing for them.
 */
const ASSET_TYPES: Partial<Record<ContentType, AssetType>> = {
  [ContentType.VOD]: AssetType.Vod,
  [ContentType.REEL]: AssetType.Vod,
  [ContentType.LIVE]: AssetType.Live,
  [ContentType.NPLTV]: AssetType.Live,
  [ContentType.NPVR]: AssetType.Pvr,
  [ContentType.TSTV]: AssetType.Tstv,
};

export enum ViewershipEventStatus {
  Open = 'Open',
  Closed = 'Closed',
}

/** As it waits on the device. */
export interface StoredViewing extends ViewershipPayloadEvent {
  readonly status: ViewershipEventStatus;
}

export interface ViewingFacts
  extends AnalyticsPayloadEvent,
    Pick<ViewershipPayloadEvent, 'LCN' | 'transactionType' | 'startUpTime'> {
  readonly media: MediaObject;
  readonly contentType: ContentType;
  readonly programme?: EventObject;
  /** In seconds. */
  readonly position: number;
}

/** What is no viewing, such as the sound of an alert, has none. */
export function findAssetType(media: MediaObject, contentType: ContentType): AssetType | undefined {
  // The media is asked first: a live event counts as live whatever content type it is played with.
  return isLiveEvent(media) ? AssetType.Live : ASSET_TYPES[contentType];
}

/** One uninterrupted viewing of one film, recording or programme. */
export class ViewershipEvent {
  readonly eventId: string;
  readonly eventTimestamp: number;
  readonly media: MediaObject;
  programme?: EventObject | LiveEventObject;
  readonly log: SessionRunLog;
  startUpTime?: number;
  playbackSessionId?: string;
  transactionType?: string;
  /** What kind of playback it has become: one may pause a channel. */
  contentLocation: string;
  /**
   * Fixed at creation, while `contentLocation` may change. Pausing a channel thus doesn't alter
   * how its indexes are counted.
   */
  private readonly assetType: AssetType;
  private eventType = EventType.StopPlayback;
  private status = ViewershipEventStatus.Open;
  private errorCode: number | null = null;
  /**
   * In milliseconds. It is negative while the stream is still short of the start of the named
   * programme.
   */
  private startIndex: number;

  constructor(private readonly facts: ViewingFacts) {
    const { media, contentType, programme, position, eventId, eventTimestamp } = facts;
    this.eventId = eventId;
    this.eventTimestamp = eventTimestamp;
    this.media = media;
    this.assetType = findAssetType(media, contentType) ?? AssetType.Vod;
    this.contentLocation = contentType;
    this.programme = isLiveEvent(media) ? media : programme;
    this.startUpTime = facts.startUpTime;
    this.transactionType = facts.transactionType;
    // `toIndex` reads the asset type and the programme, so both must be set before this, and the
    // log needs the result.
    this.startIndex = this.toIndex(position);
    this.log = new SessionRunLog(
      media.id,
      { nowMs: eventTimestamp, index: this.startIndex },
      this.startUpTime !== undefined,
    );
  }

  get isLive(): boolean {
    return this.assetType === AssetType.Live;
  }

  /** From seconds into the content or, of a channel, since the epoch. Without a programme there is nothing to count from. */
  toIndex(position: number): number {
    // For a film, 4 seconds give 4000. For a channel, a position 59.95 minutes after the
    // programme's start gives 3,597,000.
    if (!this.isLive) return Math.round(position * 1000);
    return this.programme ? Math.round(position * 1000 - this.programme.start.getTime()) : 0;
  }

  /** The first picture is there. */
  begin(position: number, nowMs: number): void {
    // The start moves to where the picture appeared, so that the wait isn't counted as content
    // watched.
    this.startUpTime = this.getAge(nowMs);
    this.moveStart(position);
  }

  /** Before the first picture. */
  tellProgramme(programme: EventObject): void {
    this.programme = programme;
    // The position is still the one given at creation, but its index depends on the programme's
    // start and must be counted anew.
    this.moveStart(this.facts.position);
  }

  /** The guide went by the clock until the first picture, and a stream runs behind that. */
  get isBeforeProgramme(): boolean {
    return this.isLive && isEvent(this.programme) && this.startIndex < 0;
  }

  correctProgramme(programme: EventObject): void {
    // If the guide named a programme that starts an hour later than the one seen, the shift is
    // 3,600,000, and a start index of -30,000 becomes 3,570,000. The log shifts by as much, since
    // its indexes were counted from the same wrong start.
    const shiftMs = (this.programme?.start.getTime() ?? 0) - programme.start.getTime();
    this.programme = programme;
    this.startIndex += shiftMs;
    this.log.shift(shiftMs);
  }

  close(eventType: EventType, index: number, nowMs: number, errorCode?: number): StoredViewing {
    // All of this has to be in place before `toStored`, which reads the status, the type, the
    // error and the index of the log.
    this.status = ViewershipEventStatus.Closed;
    this.eventType = eventType;
    this.errorCode = errorCode ?? null;
    this.log.close(eventType, { nowMs, index }, errorCode);
    return this.toStored(nowMs);
  }

  toStored(nowMs: number): StoredViewing {
    const { media, assetType, isLive, startUpTime, playbackSessionId, transactionType } = this;
    // A programme that hasn't begun at the start index is not the one seen. It is left out, and
    // the live indexes below become null with it.
    const programme = this.isBeforeProgramme ? undefined : this.programme;
    const { profileId, LCN } = this.facts;
    const guideEvent = isLiveEvent(programme) ? undefined : programme;
    const hasIndex = !isLive || programme !== undefined;
    // A channel or a catch-up programme is identified by its guide event and station, so its asset
    // ID stays empty.
    const isNamedByGuide = assetType === AssetType.Tstv || (isLive && !isLiveEvent(media));
    // Segments are copied, so the log can go on changing its own without touching a stored record.
    // Optional fields are left out when they have no value, but a start-up time of 0 is kept: it
    // marks a viewing that began with the picture already there.
    return {
      eventId: this.eventId,
      eventTimestamp: this.eventTimestamp,
      profileId,
      assetId: isNamedByGuide ? '' : media.id,
      assetType,
      distributionType: DistributionType.Streaming,
      duration: this.getAge(nowMs),
      epgEventId: guideEvent?.id ?? '',
      epgStationId: guideEvent?.channelId || (isChannel(media) ? media.id : ''),
      errorCode: this.errorCode,
      eventType: this.eventType,
      startIndex: hasIndex ? this.startIndex : null,
      stopIndex: hasIndex ? this.log.index : null,
      contentLocation: this.contentLocation,
      sessionRunLog: this.log.items.map((item) => ({ ...item })),
      ...(LCN !== undefined && { LCN }),
      ...(transactionType && { transactionType }),
      ...(startUpTime !== undefined && { startUpTime }),
      ...(playbackSessionId && { playbackSessionId }),
      status: this.status,
    };
  }

  /** The clock of a device may be set back, and a collector refuses the whole package for it. */
  private getAge(nowMs: number): number {
    return Math.max(0, nowMs - this.eventTimestamp);
  }

  private moveStart(position: number): void {
    // The log keeps a start of its own, and the two must not drift apart.
    this.startIndex = this.toIndex(position);
    this.log.moveStart(this.startIndex);
  }
}
