import { unique } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { broadcastNowMs } from '../../core/serverClock';
import { MINUTE_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { GuardTimes } from '../../model/recordings/recordingTypes';
import { OngoingEventRecording } from '../../model/recordings/recordingTypes';
import { findTunePointMs, getEarliestRecordingStartMs } from './recordingRules';

export { getOngoingRecordingStart, isEventNPVRAllowed } from './recordingRules';

/** Minutes in ascending order. An empty list offers no choice. */
export interface GuardTimeChoices {
  readonly start: readonly number[];
  readonly end: readonly number[];
}

/** Without an event, all that the operator offers. What a recording already has can always be kept. */
export function getAvailableGuardTimes(event?: EventObject, recording?: RecordingObject): GuardTimeChoices {
  let mostMinutesBefore = Infinity;
  if (event) {
    const channel = mw.catalog.getChannelById(event.channelId);
    if (!channel) {
      Log.debug('PVR', 'getAvailableGuardTimes | no channel', event.channelId);
      return { start: [], end: [] };
    }
    mostMinutesBefore = Math.max(0, (event.start.getTime() - findEarliestStartMs(event, channel)) / MINUTE_MS);
  }
  const offered = mw.configuration.availableGuardTimes;
  const offeredBefore = offered.filter((minutes) => minutes <= mostMinutesBefore);
  return {
    start: calculateAvailableGuardTimes(offeredBefore, recording?.guardTimeStart),
    end: calculateAvailableGuardTimes(offered, recording?.guardTimeEnd),
  };
}

export function verifyGuardTimes(
  { start, end }: GuardTimes,
  event?: EventObject,
  recording?: RecordingObject,
): boolean {
  const choices = getAvailableGuardTimes(event, recording);
  return (start === undefined || choices.start.includes(start)) && (end === undefined || choices.end.includes(end));
}

function findEarliestStartMs(event: EventObject, channel: ChannelObject): number {
  const earliestMs = getEarliestRecordingStartMs(channel);
  if (!event.isNow) return earliestMs;
  switch (channel.ongoingEventRecording) {
    case OngoingEventRecording.FromTunePoint:
      return Math.max(earliestMs, findTunePointMs(channel) ?? broadcastNowMs());
    case OngoingEventRecording.FromRequest:
    case OngoingEventRecording.NotAllowed:
      return broadcastNowMs();
    default:
      return earliestMs;
  }
}

function calculateAvailableGuardTimes(offered: readonly number[], own: number | undefined): number[] {
  const choices = own ? [...offered, own] : offered;
  return choices.length > 0 ? unique([0, ...choices]).sort((a, b) => a - b) : [];
}
