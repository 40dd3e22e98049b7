import { shuffled } from '../../core/random';
import { broadcastNowMs } from '../../core/serverClock';
import { HOUR_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { GuideRequest } from './adapter/GuideOperations';

const WINDOW_MS = 2 * HOUR_MS;
const MOST_CHANNELS = 12;

type ReadGuide = (request: GuideRequest) => Promise<ReadonlyMap<string, readonly EventObject[]>>;

/** Of the next two hours. */
export async function getNextProgrammes(
  channels: readonly ChannelObject[],
  readGuide: ReadGuide,
): Promise<EventObject[]> {
  const startTime = new Date(broadcastNowMs());
  const guide = await readGuide({ channels, startTime, endTime: new Date(startTime.getTime() + WINDOW_MS) });
  return [...guide.values()].flat();
}

/** What to recommend to a viewer of whom nothing is known: anything of the first channels. */
export async function pickProgrammes(
  lineUp: readonly ChannelObject[],
  count: number,
  readGuide: ReadGuide,
): Promise<EventObject[]> {
  return shuffled(await getNextProgrammes(lineUp.slice(0, MOST_CHANNELS), readGuide)).slice(0, count);
}
