import { inGroups } from '../../../core/inGroups';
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
  await Promise.all(
    inGroups(ids, userProperties.channelsPerGuideRequest).map(async (group) =>
      addGuideFromJson(guide, await commands.ask(command('tv_get_events', group, airTimes)), guideFacts),
    ),
  );
  return guide;
}
