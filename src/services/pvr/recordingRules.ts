import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { broadcastNowMs } from '../../core/serverClock';
import { MINUTE_MS } from '../../core/time';
import type { Sorting } from '../../model/catalog/sorting';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { isSeriesEpisode } from '../../model/media/mediaParts';
import { OngoingEventRecording, RecordingStatus, SortRecordingsBy } from '../../model/recordings/recordingTypes';

export function getDefaultSorting(status: RecordingStatus): Sorting<SortRecordingsBy> {
  if (mw.configuration.recordingsByNameAndExpiry) return { type: SortRecordingsBy.Name, ascending: true };
  return { type: SortRecordingsBy.Start, ascending: status === RecordingStatus.Scheduled };
}

export function isEventNPVRAllowed(event: EventObject): boolean {
  if (!isRecordable(event)) return false;
  const channel = mw.catalog.getChannelById(event.channelId);
  if (event.isPast) {
    const isWithinLimit = !channel || event.start.getTime() >= getEarliestRecordingStartMs(channel);
    return mw.configuration.enabledRecordingPastEvents && event.hasTstv && isWithinLimit;
  }
  return !(event.isNow && channel?.ongoingEventRecording === OngoingEventRecording.NotAllowed);
}

export function isSeriesNPVRAllowed(event: EventObject): boolean {
  return isRecordable(event) && isSeriesEpisode(event.title);
}

/** From when to record an event that is running; nothing where the back office decides. Throws if it may not be. */
export function getOngoingRecordingStart(event: EventObject): Date | undefined {
  const channel = mw.catalog.getChannelById(event.channelId);
  if (!channel) throw new MWError(MWErrorType.InvalidParameter, "can't schedule for unknown channel for live event");
  switch (channel.ongoingEventRecording) {
    case OngoingEventRecording.FromStart:
      return event.start;
    case OngoingEventRecording.FromTunePoint:
      return new Date(Math.max(findTunePointMs(channel) ?? broadcastNowMs(), event.start.getTime()));
    case OngoingEventRecording.NotAllowed:
      throw new MWError(
        MWErrorType.InvalidParameter,
        'Failed to create query to schedule a new recording - recording ongoing event on this channel is forbidden',
      );
    default:
      return undefined;
  }
}

export function getEarliestRecordingStartMs(channel: ChannelObject): number {
  return broadcastNowMs() - channel.recordingInThePastLimit * MINUTE_MS;
}

/** Since when the viewer has been watching this channel. */
export function findTunePointMs(channel: ChannelObject): number | undefined {
  const player = mw.players.inUse.main;
  if (!player || !channel.equals(player.getCurrentMedia())) return undefined;
  return player.playbackStartTime?.getTime();
}

function isRecordable(event: EventObject): boolean {
  return mw.configuration.isNPVRPossible && event.customProperties.isNetworkRecordingAllowed === true;
}
