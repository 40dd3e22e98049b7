import { onTestFinished, vi } from 'vitest';
import type { GuideOperations, GuideRequest } from '../backoffice/core/adapter/GuideOperations';
import { loadAllLaterCode } from '../core/loadCode';
import { HOUR_MS } from '../core/time';
import { delay } from '../core/timers';
import { ChannelObject } from '../model/media/ChannelObject';
import { EventObject } from '../model/media/EventObject';
import type { Player } from '../playback/Player';
import { bindFakeAdapters } from './fakeAdapters';
import { bindFakeMiddleware } from './fakeMiddleware';

// Loading takes real time, which a fake clock doesn't give.
await loadAllLaterCode();

/** How long the back office takes. */
export const ANSWER_MS = 10;

/** Local time on the day of the stage. Hours past 24 are those of the days after. */
export const at = (hour: number, minute = 0) => new Date(2025, 5, 10, hour, minute);

export const guideEvent = (id: string, start: Date, end: Date) => new EventObject(id, id, undefined, start, end);

/** A programme each hour, named like "c0@14" by its channel and hour. */
export function hourlyGuide({ channels, startTime, endTime }: GuideRequest): Map<string, EventObject[]> {
  const firstHour = (+startTime - +at(0)) / HOUR_MS;
  const hours = Array.from({ length: (+endTime - +startTime) / HOUR_MS }, (_, index) => firstHour + index);
  return new Map(
    channels.map(({ id }) => [id, hours.map((hour) => guideEvent(`${id}@${hour}`, at(hour), at(hour + 1)))]),
  );
}

/** A fake clock at 14:30, the built-in settings, channels "c0", "c1"… and a back office with its `answer`. */
export function setUpGuide(channelCount: number) {
  vi.useFakeTimers({ now: at(14, 30) });
  // Refreshes come after their usual time.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  onTestFinished(() => void vi.useRealTimers());
  const channels = Array.from({ length: channelCount }, (_, index) => new ChannelObject(`c${index}`, '', '', index));
  const stage = {
    channels,
    configuration: {
      epgCacheTimespanSize: 6,
      epgCacheChannelsChunkSize: 6,
      epgCacheChunkRequestsWhenRefreshing: false,
      epgCacheMaxChannelHoursPerChunk: 300,
      epgCacheLifetimeHours: 6,
      epgCacheMaxConcurrentRequestsWhenRefreshing: 1,
      epgCacheRefreshChunkNumber: 3,
      epgCacheMaxEventsInTimespans: 10_000,
      epgCacheKeepEventsInTimespans: 6000,
      epgCacheTimespansCleanupTimeout: 3,
      ppvCacheLifeTime: 3600,
      isNPVRPossible: true,
    },
    answer: vi.fn(hourlyGuide),
    /** Each like "c0+6 12-18": the first channel, the number of channels, the hours. */
    requests: [] as string[],
    getAllChannels: vi.fn(async () => channels),
    getPPVEventsState: vi.fn<GuideOperations['getPPVEventsState']>(),
    isAwaitingPicture: vi.fn(() => false),
    inactivityMonitor: { lastKeyTimeMs: 0 },
    updateEventsRecordingsState: vi.fn(async (_events: readonly EventObject[]) => {}),
  };
  async function getEPG(request: GuideRequest) {
    const hours = [request.startTime, request.endTime].map((time) => (+time - +at(0)) / HOUR_MS);
    stage.requests.push(`${request.channels[0]?.id}+${request.channels.length} ${hours.join('-')}`);
    await delay(ANSWER_MS);
    return stage.answer(request);
  }
  bindFakeAdapters({ getEPG, getPPVEventsState: stage.getPPVEventsState });
  bindFakeMiddleware({
    configuration: stage.configuration,
    inactivityMonitor: stage.inactivityMonitor,
    catalog: { getAllChannels: stage.getAllChannels, getChannelById: (id) => channels.find((one) => one.id === id) },
    pvr: { updateEventsRecordingsState: stage.updateEventsRecordingsState },
    players: { inUse: { main: { isAwaitingPicture: stage.isAwaitingPicture as () => boolean } as Player } },
  });
  return stage;
}

/** Lets the clock run until `work` has ended. */
export async function finish<Result>(work: Promise<Result>): Promise<Result> {
  let hasEnded = false;
  const onEnd = () => {
    hasEnded = true;
  };
  work.then(onEnd, onEnd);
  await vi.advanceTimersByTimeAsync(0);
  while (!hasEnded) await vi.advanceTimersByTimeAsync(ANSWER_MS);
  return work;
}
