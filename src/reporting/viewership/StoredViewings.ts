/*
 * Keeps viewings on the device until they are closed, and gives an end to those still open when
 * their page is gone or they must end at once. A closed viewing passes through untouched. An open
 * one is ended in one of three ways: from a short description of how it ended, as a crash, or as a
 * stop at the present moment. The last two go through one helper, which also finishes the last
 * segment, so that the event and its run log agree on the ending.
 */
import { StoredEvents } from '../packages/StoredEvents';
import type { SessionRunLogItem, ViewershipPayloadEvent } from '../protocol/reports';
import { EventType, SessionRunLogAssetPlayed, SessionRunLogPlaybackMode } from '../protocol/reports';
import { reportNowMs } from '../reportClock';
import type { StoredViewing } from './ViewershipEvent';
import { ViewershipEventStatus } from './ViewershipEvent';
import { UNEXPECTED_APPLICATION_TERMINATION } from './viewershipErrors';

/** As many as may come in a moment, such as those of a move. */
const DESCRIBED_SEGMENTS = 4;

type End = Pick<ViewershipPayloadEvent, 'eventType' | 'errorCode' | 'duration' | 'stopIndex'>;

/**
 * The full count stands beside the few segments, so that `endLeft` can tell how many stored ones
 * belong before them.
 */
interface DescribedEnd {
  readonly end: End;
  readonly segmentCount: number;
  /** The last ones. They don't name what was watched. */
  readonly segments: readonly SessionRunLogItem[];
}

/** Those that somebody still watches wait for their end. */
export class StoredViewings extends StoredEvents<StoredViewing> {
  constructor() {
    super('ViewershipReporter-viewershipEvents');
  }

  protected override isReady({ status }: StoredViewing): boolean {
    return status === ViewershipEventStatus.Closed;
  }

  protected override describeEnd(viewing: StoredViewing): DescribedEnd {
    const { eventType, errorCode, duration, stopIndex, sessionRunLog } = viewing;
    // Main segments lose their asset ID here. `endLeft` puts it back from the first segment of the
    // stored viewing.
    const segments = sessionRunLog
      .slice(-DESCRIBED_SEGMENTS)
      .map((item) => (isMain(item) ? nameAsset(item, '') : item));
    return { end: { eventType, errorCode, duration, stopIndex }, segmentCount: sessionRunLog.length, segments };
  }

  /** Whose page has said nothing has crashed. */
  protected override endLeft(viewing: StoredViewing, description?: DescribedEnd): StoredViewing {
    if (this.isReady(viewing)) return viewing;
    const { duration, startIndex, stopIndex, sessionRunLog } = viewing;
    if (description) {
      const { end, segmentCount, segments } = description;
      const assetId = sessionRunLog[0]?.assetId ?? '';
      const last = segments.map((item) => (isMain(item) ? nameAsset(item, assetId) : item));
      // Of 6 segments 4 are described, so the first 2 come from storage. With 4 or fewer the
      // description holds them all and nothing stored is taken, which also replaces a stored
      // segment that was still open.
      const first = sessionRunLog.slice(0, segmentCount - last.length);
      return { ...viewing, ...end, status: ViewershipEventStatus.Closed, sessionRunLog: [...first, ...last] };
    }
    const errorCode = UNEXPECTED_APPLICATION_TERMINATION;
    // Duration and stop index stay as last stored, since nothing tells how long it played after
    // that.
    const crash = { eventType: EventType.ErrorDuringPlayback, errorCode, duration, stopIndex: stopIndex ?? startIndex };
    return close(viewing, crash, reportNowMs());
  }

  /** What has played since it was stored has gone on. */
  protected override endNow(viewing: StoredViewing): StoredViewing {
    if (this.isReady(viewing)) return viewing;
    const { eventTimestamp, duration, stopIndex, startUpTime, sessionRunLog } = viewing;
    // With a clock that was set back, the end still can't fall before what the stored duration
    // already covers.
    const nowMs = Math.max(reportNowMs(), eventTimestamp + duration);
    const last = sessionRunLog.at(-1);
    const isPlaying =
      startUpTime !== undefined && last && isMain(last) && last.playbackMode === SessionRunLogPlaybackMode.Play;
    // A film stored at 1000 ms with index 0 and ended at 8000 ms has played 7000 ms more, so it
    // stops at 7000. When paused, without a first picture or outside the main content, the index
    // stays while the duration still grows.
    const playedMs = isPlaying ? nowMs - eventTimestamp - duration : 0;
    const end = {
      eventType: EventType.StopPlayback,
      errorCode: null,
      duration: nowMs - eventTimestamp,
      stopIndex: stopIndex === null ? null : stopIndex + playedMs,
    };
    return close(viewing, end, nowMs);
  }
}

function close(viewing: StoredViewing, end: End, endMs: number): StoredViewing {
  const { eventType, errorCode, stopIndex } = end;
  // Earlier segments keep the end they have. The last one takes the new end, but its stop index
  // changes only if it is main content and an index is known. An empty log stays empty.
  const sessionRunLog = viewing.sessionRunLog.map((item, index, { length }) => {
    if (index < length - 1) return item;
    return {
      ...item,
      stopIndex: isMain(item) && stopIndex !== null ? stopIndex : item.stopIndex,
      endTime: new Date(endMs).toISOString(),
      stopReason: eventType,
      ...(errorCode !== null && { errorCode }),
    };
  });
  return { ...viewing, ...end, status: ViewershipEventStatus.Closed, sessionRunLog };
}

function isMain({ assetPlayed }: SessionRunLogItem): boolean {
  return assetPlayed === SessionRunLogAssetPlayed.MAIN;
}

function nameAsset(item: SessionRunLogItem, assetId: string): SessionRunLogItem {
  return { ...item, assetId };
}
