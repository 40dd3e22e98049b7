import type { ViewershipPayloadEvent } from '../../backoffice/transport/protocol/reports';
import { AssetType, DistributionType, EventType } from '../../backoffice/transport/protocol/reports';
import { getRandomString } from '../../core/random';
import type { EventObject } from '../../model/media/EventObject';
import { isChannel, isEvent, isLiveEvent, isSingleRecording } from '../../model/media/guards';
import type { LiveEventObject } from '../../model/media/LiveEventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { ContentType } from '../../model/media/mediaTypes';
import { SessionRunLog } from './SessionRunLog';
import { UNEXPECTED_APPLICATION_TERMINATION } from './viewershipErrors';

const EVENT_ID_LENGTH = 20;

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
  readonly customerId: string;
  /** The run that records it. */
  readonly runId: string;
}

export interface ViewingFacts
  extends Pick<StoredViewing, 'customerId' | 'runId' | 'profileId' | 'LCN' | 'transactionType' | 'startUpTime'> {
  readonly media: MediaObject;
  readonly contentType: ContentType;
  /** Of a channel: what is on, as far as anybody knows. */
  readonly programme?: EventObject;
  /** In seconds. */
  readonly position: number;
  readonly nowMs: number;
}

/** What is no viewing, such as the sound of an alert, has none. */
export function findAssetType(media: MediaObject, contentType: ContentType): AssetType | undefined {
  return isLiveEvent(media) ? AssetType.Live : ASSET_TYPES[contentType];
}

/** One uninterrupted viewing of one film, recording or programme. */
export class ViewershipEvent {
  readonly eventId = getRandomString(EVENT_ID_LENGTH);
  readonly eventTimestamp: number;
  readonly media: MediaObject;
  programme?: EventObject | LiveEventObject;
  readonly log: SessionRunLog;
  startUpTime?: number;
  playbackSessionId?: string;
  transactionType?: string;
  contentLocation = '';
  private readonly assetType: AssetType;
  private eventType = EventType.StopPlayback;
  private status = ViewershipEventStatus.Open;
  private errorCode: number | null = null;
  private startIndex: number;

  constructor(private readonly facts: ViewingFacts) {
    const { media, contentType, programme, position, nowMs } = facts;
    this.media = media;
    this.assetType = findAssetType(media, contentType) ?? AssetType.Vod;
    if (isEvent(media) || isLiveEvent(media)) this.programme = media;
    else if (isSingleRecording(media)) this.programme = media.event;
    else this.programme = programme;
    this.eventTimestamp = nowMs;
    this.startUpTime = facts.startUpTime;
    this.transactionType = facts.transactionType;
    this.startIndex = this.toIndex(position);
    this.log = new SessionRunLog(media.id, { nowMs, index: this.startIndex });
  }

  get isLive(): boolean {
    return this.assetType === AssetType.Live;
  }

  /** From seconds into the content or, of a channel, since the epoch. Without a programme there is nothing to count from. */
  toIndex(position: number): number {
    if (!this.isLive) return Math.round(position * 1000);
    return this.programme ? Math.round(position * 1000 - this.programme.start.getTime()) : 0;
  }

  /** The first picture is there. */
  begin(position: number, nowMs: number): void {
    this.startUpTime = this.getAge(nowMs);
    this.moveStart(position);
  }

  /** Before the first picture. */
  tellProgramme(programme: EventObject): void {
    this.programme = programme;
    this.moveStart(this.facts.position);
  }

  close(eventType: EventType, index: number, nowMs: number, errorCode?: number): StoredViewing {
    this.status = ViewershipEventStatus.Closed;
    this.eventType = eventType;
    this.errorCode = errorCode ?? null;
    this.log.close(eventType, { nowMs, index }, errorCode);
    return this.toStored(nowMs);
  }

  toStored(nowMs: number): StoredViewing {
    const { programme, media, assetType, isLive, startUpTime, playbackSessionId, transactionType } = this;
    const { customerId, runId, profileId, LCN } = this.facts;
    const guideEvent = isLiveEvent(programme) ? undefined : programme;
    const hasIndex = !isLive || programme !== undefined;
    const isNamedByGuide = assetType === AssetType.Tstv || (isLive && !isLiveEvent(media));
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
      customerId,
      runId,
    };
  }

  /** The clock of a device may be set back, and a collector refuses the whole package for it. */
  private getAge(nowMs: number): number {
    return Math.max(0, nowMs - this.eventTimestamp);
  }

  private moveStart(position: number): void {
    this.startIndex = this.toIndex(position);
    this.log.moveStart(this.startIndex);
  }
}

/** Where and when somebody has stopped watching. */
export interface ViewingEnd {
  readonly eventId: string;
  readonly index: number;
  readonly nowMs: number;
}

/** What a page has written down as it was closed. */
export interface LastWord extends Partial<ViewingEnd> {
  readonly nowMs: number;
  /** Those that nobody may send again. */
  readonly sentIds: readonly string[];
}

/** For a run that has ended: with a last word the viewer has closed the page, without one it has crashed. */
export function closeStored(viewing: StoredViewing, lastWord: LastWord | undefined, nowMs: number): StoredViewing {
  const { sessionRunLog, startIndex, stopIndex, eventTimestamp } = viewing;
  const last = sessionRunLog.at(-1);
  const closed = { ...viewing, status: ViewershipEventStatus.Closed };
  if (lastWord?.eventId === viewing.eventId) {
    const { index = 0 } = lastWord;
    const end = { endTime: new Date(lastWord.nowMs).toISOString(), stopReason: EventType.StopPlayback };
    return {
      ...closed,
      eventType: EventType.StopPlayback,
      duration: lastWord.nowMs - eventTimestamp,
      stopIndex: stopIndex === null ? null : index,
      sessionRunLog: last ? [...sessionRunLog.slice(0, -1), { ...last, ...end, stopIndex: index }] : [],
    };
  }
  const errorCode = UNEXPECTED_APPLICATION_TERMINATION;
  const end = { endTime: new Date(nowMs).toISOString(), stopReason: EventType.ErrorDuringPlayback, errorCode };
  return {
    ...closed,
    eventType: EventType.ErrorDuringPlayback,
    errorCode,
    stopIndex: stopIndex ?? startIndex,
    sessionRunLog: last ? [...sessionRunLog.slice(0, -1), { ...last, ...end }] : [],
  };
}

export function toPayload(viewing: StoredViewing): ViewershipPayloadEvent {
  const { status: _status, customerId: _customerId, runId: _runId, ...payload } = viewing;
  return payload;
}
