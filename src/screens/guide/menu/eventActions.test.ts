import { expect, it } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { channelOf, hourOf, NOON_MS, setCatalogStage } from '../../../testing/catalogStage';
import type { EventAction } from './eventActions';
import { getEventActions } from './eventActions';

const withCatchUp = { getPlayable: () => ({}) } as unknown as Partial<EventObject>;

it.each<{
  what: string;
  fromHours: number;
  event?: Partial<EventObject>;
  channel?: Partial<ChannelObject>;
  offered: EventAction[];
}>([
  {
    what: 'one that is on',
    fromHours: 0,
    event: withCatchUp,
    offered: ['watchLive', 'moreInfo', 'restart', 'addToWatchList'],
  },
  { what: 'one that is still to come', fromHours: 1, offered: ['moreInfo', 'addToWatchList'] },
  {
    what: 'a past one with catch-up',
    fromHours: -2,
    event: withCatchUp,
    offered: ['moreInfo', 'goBack', 'addToWatchList'],
  },
  {
    what: 'one that may be recorded',
    fromHours: 1,
    event: { customProperties: { isNetworkRecordingAllowed: true } },
    offered: ['moreInfo', 'record', 'addToWatchList'],
  },
  {
    what: 'one that will be recorded',
    fromHours: 1,
    event: { isRecorded: true },
    offered: ['moreInfo', 'record', 'addToWatchList'],
  },
  { what: 'a past one without', fromHours: -2, offered: ['moreInfo'] },
  {
    what: 'a recorded one',
    fromHours: -2,
    event: { isRecorded: true },
    offered: ['watchRecording', 'moreInfo', 'record', 'addToWatchList'],
  },
  {
    what: 'one on a channel that is not subscribed',
    fromHours: 0,
    event: withCatchUp,
    channel: { isSubscribed: false },
    offered: ['howToSubscribe', 'moreInfo', 'addToWatchList'],
  },
])('of the programmes, $what offers $offered', async ({ fromHours, event, channel, offered }) => {
  const { catalog } = setCatalogStage(
    { getChannels: async () => [channelOf('news', channel)] },
    {
      favoriteChannelsSupported: true,
      shouldShowHowToSubscribe: () => true,
      isNPVRPossible: true,
      keepStatesOfRecordings: false,
    },
  );
  await catalog.getAllChannels();
  const programme = hourOf('event', event, NOON_MS + fromHours * HOUR_MS);
  expect(getEventActions(programme)).toEqual([...offered, 'addToFavorites']);
});
