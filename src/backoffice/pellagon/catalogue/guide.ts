import type { EventObject } from '../../../model/media/EventObject';
import type { GuideRequest } from '../../core/adapter/GuideOperations';
import { addGuideFromJson } from '../mappers/eventMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';

/** In as many requests as the operator's limit for one makes of it. */
export async function getEPG(
  { commands, guideFacts, userProperties }: PellagonAdapter,
  { channels, startTime, endTime }: GuideRequest,
): Promise<Map<string, EventObject[]>> {
  const airTimes = { fromMs: startTime.getTime(), toMs: endTime.getTime() };
  const ids = channels.map(({ id }) => id);
  const guide = new Map<string, EventObject[]>();
  const requests: Promise<void>[] = [];
  for (let start = 0; start < ids.length; start += userProperties.channelsPerGuideRequest) {
    const part = ids.slice(start, start + userProperties.channelsPerGuideRequest);
    const answer = commands.ask(command('tv_get_events', part, airTimes));
    requests.push(answer.then((json) => addGuideFromJson(guide, json, guideFacts)));
  }
  await Promise.all(requests);
  return guide;
}
