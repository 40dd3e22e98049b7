import type { Pages } from '../../core/pages';
import { broadcastNowMs } from '../../core/serverClock';
import { MINUTE_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { adapterContext } from './AdapterContext';
import type { GuideOperations } from './adapter/GuideOperations';

/** For a back office without such a list: from its guide, with one request for each page of the channels. */
export async function* getOnNow(
  guide: Pick<GuideOperations, 'getEPG'>,
  pageSize: number,
  /** By default all of them. */
  channelIds: readonly string[] = [],
): Pages<EventObject> {
  const lineUp = await adapterContext.lineUp.getAllChannels();
  const channelsLeft = lineUp.filter(({ id }) => channelIds.length === 0 || channelIds.includes(id));
  const onNow: EventObject[] = [];
  while (channelsLeft.length > 0) {
    const channels = channelsLeft.splice(0, Math.max(pageSize, 1));
    const startTime = new Date(broadcastNowMs());
    // Times travel in whole minutes, and the answer may arrive in the next one.
    const events = await guide.getEPG({ channels, startTime, endTime: new Date(startTime.getTime() + 2 * MINUTE_MS) });
    for (const channel of channels) {
      const event = events.get(channel.id)?.find((candidate) => candidate.isNow);
      if (event) onNow.push(event);
    }
    if (onNow.length >= pageSize) yield onNow.splice(0, pageSize);
  }
  return onNow;
}
