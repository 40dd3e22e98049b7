import type { ViewershipPayloadEvent } from '../../backoffice/transport/protocol/reports';
import {
  EventType,
  SessionRunLogAssetPlayed,
  SessionRunLogPlaybackMode,
} from '../../backoffice/transport/protocol/reports';
import { reportNowMs } from '../packages/eventFacts';
import { StoredEvents } from '../packages/StoredEvents';
import type { StoredViewing } from './ViewershipEvent';
import { ViewershipEventStatus } from './ViewershipEvent';
import { UNEXPECTED_APPLICATION_TERMINATION } from './viewershipErrors';

type End = Pick<ViewershipPayloadEvent, 'eventType' | 'errorCode' | 'duration' | 'stopIndex'>;

/** Those that somebody still watches wait for their end. */
export class StoredViewings extends StoredEvents<StoredViewing> {
  constructor() {
    super('ViewershipReporter-viewershipEvents');
  }

  protected override isReady({ status }: StoredViewing): boolean {
    return status === ViewershipEventStatus.Closed;
  }

  protected override describeEnd({ eventType, errorCode, duration, stopIndex }: StoredViewing): End {
    return { eventType, errorCode, duration, stopIndex };
  }

  /** Whose page has said nothing has crashed. */
  protected override endLeft(viewing: StoredViewing, end?: End): StoredViewing {
    if (this.isReady(viewing)) return viewing;
    if (end) return close(viewing, end, viewing.eventTimestamp + end.duration);
    const { duration, startIndex, stopIndex } = viewing;
    const errorCode = UNEXPECTED_APPLICATION_TERMINATION;
    const crash = { eventType: EventType.ErrorDuringPlayback, errorCode, duration, stopIndex: stopIndex ?? startIndex };
    return close(viewing, crash, reportNowMs());
  }

  /** What has played since it was stored has gone on. */
  protected override endNow(viewing: StoredViewing): StoredViewing {
    if (this.isReady(viewing)) return viewing;
    const { eventTimestamp, duration, stopIndex, startUpTime, sessionRunLog } = viewing;
    const nowMs = Math.max(reportNowMs(), eventTimestamp + duration);
    const { assetPlayed, playbackMode } = sessionRunLog.at(-1) ?? {};
    const isPlaying =
      startUpTime !== undefined &&
      assetPlayed === SessionRunLogAssetPlayed.MAIN &&
      playbackMode === SessionRunLogPlaybackMode.Play;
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
  const sessionRunLog = viewing.sessionRunLog.map((item, index, { length }) => {
    if (index < length - 1) return item;
    const isMain = item.assetPlayed === SessionRunLogAssetPlayed.MAIN;
    return {
      ...item,
      stopIndex: isMain && stopIndex !== null ? stopIndex : item.stopIndex,
      endTime: new Date(endMs).toISOString(),
      stopReason: eventType,
      ...(errorCode !== null && { errorCode }),
    };
  });
  return { ...viewing, ...end, status: ViewershipEventStatus.Closed, sessionRunLog };
}
