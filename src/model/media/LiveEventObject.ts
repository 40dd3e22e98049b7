/*
 * Models an event streamed at a set time and answers whether it is to come, on or over. The
 * constructor settles its times and a first live flag; after that the flag changes only through
 * status reports, which arrive while the notifier has listeners. Where the status updater uses the
 * API, the activity checks follow that flag, otherwise the clock.
 */
import { addMinutes } from '../../core/dates';
import { EventEmitter } from '../../core/EventEmitter';
import { SECOND_MS } from '../../core/time';
import { modelContext } from '../ModelContext';
import type { Picture } from '../pictures/Picture';
import { MediaObject } from './MediaObject';
import { EntitlementState, LiveEventNotification, MediaType } from './mediaTypes';
import type { BaseMetadata } from './metadata';
import { NONE } from './none';
import type { PlaybackStreamObject } from './PlaybackStreamObject';
import type { SportEventObject } from './SportEventObject';
import { getElapsedShare, getLengthMs } from './timeWindow';

export interface LiveStatus {
  readonly isLive: boolean;
}

export interface LiveEventsStatuses {
  readonly events: ReadonlyMap<string, LiveStatus>;
  /** In milliseconds; 0 when the back office names none. */
  readonly nextUpdateDelay: number;
}

export type LiveStatusNotifier = EventEmitter<{ [LiveEventNotification.LiveStatusUpdate]: [status: LiveStatus] }>;

export interface LiveEventFields {
  readonly id: string;
  readonly name: string;
  readonly start?: Date;
  readonly end?: Date;
  readonly metadata: BaseMetadata;
  readonly entitlementState: EntitlementState;
  readonly event?: SportEventObject | null;
  readonly country?: string;
  readonly language?: string;
  readonly pictures?: readonly Picture[];
  readonly streams?: readonly PlaybackStreamObject[];
  /** What the back office said when it was asked. */
  readonly isLive?: boolean;
}

/** Streamed once at a set time, outside the line-up. */
export class LiveEventObject extends MediaObject {
  readonly start: Date;
  readonly end: Date;
  /** The back office named no end: `end` is assumed. */
  readonly hasFallbackEndDate: boolean;
  readonly metadata: BaseMetadata;
  readonly event: SportEventObject | null;
  readonly country: string;
  readonly language: string;
  readonly streams: readonly PlaybackStreamObject[];
  entitlementState: EntitlementState;
  private isLive: boolean;
  private notifier?: LiveStatusNotifier;

  constructor(fields: LiveEventFields) {
    super(fields.id, fields.name);
    this.start = fields.start ?? new Date(0);
    this.end = fields.end ?? addMinutes(this.start, modelContext.configuration.liveEventDefaultDurationInMins);
    // Must be set before `mayRunOn` is read for the live flag below.
    this.hasFallbackEndDate = !fields.end;
    this.metadata = fields.metadata;
    this.event = fields.event ?? null;
    this.country = fields.country ?? '';
    this.language = fields.language ?? '';
    this.pictures = fields.pictures ?? NONE;
    this.streams = fields.streams ?? NONE;
    this.entitlementState = fields.entitlementState;
    // Works on the raw fields, as the 1970 default for a missing start would look long begun and
    // its assumed end long gone. An assumed end counts only with a real start and without the API,
    // so a match reported live in extra time stays on.
    this.isLive = isOnAir(fields.start, fields.start && !this.mayRunOn ? this.end : fields.end, fields.isLive);
    // Fills in a missing or zero duration on the caller's own metadata object: 20:00 to 21:30
    // gives 5,400,000 / 1000 = 5400 seconds.
    if (!this.hasFallbackEndDate) this.metadata.duration ||= getLengthMs(this) / SECOND_MS;
  }

  /** The status is followed only while somebody listens here. */
  get liveStatusNotifier(): LiveStatusNotifier {
    this.notifier ??= this.createNotifier();
    return this.notifier;
  }

  /** As last reported, whatever the clock says. */
  get isNow(): boolean {
    return this.isLive;
  }

  get isPast(): boolean {
    // With an assumed end of 22:00 and the API in use, a match still reported live at 22:10 is not
    // past; with a real end of 22:00 it is.
    return this.end.getTime() < modelContext.nowMs() && !(this.mayRunOn && this.isLive);
  }

  get progress(): number {
    return this.isLive ? getElapsedShare(this) : 0;
  }

  getType(): MediaType {
    return MediaType.LiveEvent;
  }

  isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  getPlayable(): PlaybackStreamObject | undefined {
    return this.isEntitled() ? modelContext.selectSupportedStream(this.streams) : undefined;
  }

  /** In milliseconds since 1970: from when it counts as active where the back office doesn't tell. */
  getFallbackActivationTime(): number {
    // A start at 20:00 with a window of 300,000 ms gives 19:55.
    return this.start.getTime() - modelContext.configuration.liveEventLiveTimeWindow;
  }

  getIsActive(): boolean {
    if (modelContext.liveEventStatusUpdater.usesApi) return this.isLive;
    const nowMs = modelContext.nowMs();
    // The end is exclusive. An event built at 19:57 in that example is active although `isNow`,
    // which goes by the start itself, is false.
    return this.getFallbackActivationTime() <= nowMs && nowMs < this.end.getTime();
  }

  /** It is still to come. One that is over is neither active nor inactive. */
  getIsInactive(): boolean {
    // An event whose start has passed still counts as to come until it is reported live or its end
    // passes.
    if (modelContext.liveEventStatusUpdater.usesApi) return !this.isLive && !this.isPast;
    return modelContext.nowMs() < this.getFallbackActivationTime();
  }

  /** A match in extra time is on as long as the back office says so. */
  private get mayRunOn(): boolean {
    return this.hasFallbackEndDate && modelContext.liveEventStatusUpdater.usesApi;
  }

  private createNotifier(): LiveStatusNotifier {
    // Both calls below share this function, so removal gets the same reference that was added. The
    // flag is set before listeners are told, so `isNow` already agrees with the status they
    // receive.
    const onStatus = (status: LiveStatus) => {
      this.isLive = status.isLive;
      notifier.notify(LiveEventNotification.LiveStatusUpdate, status);
    };
    const notifier: LiveStatusNotifier = new EventEmitter({
      onAnyListeners: () => modelContext.liveEventStatusUpdater.addListener(this, onStatus),
      onNoListeners: () => modelContext.liveEventStatusUpdater.removeListener(this, onStatus),
    });
    return notifier;
  }
}

function isOnAir(start: Date | undefined, end: Date | undefined, isReportedLive = false): boolean {
  const nowMs = modelContext.nowMs();
  if (end && nowMs >= end.getTime()) return false;
  // The report decides when there is no start to compare or the API is in use; otherwise it is
  // ignored.
  if (!start || modelContext.liveEventStatusUpdater.usesApi) return isReportedLive;
  return start.getTime() <= nowMs;
}
