import { expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { MWErrorType } from '../../../core/errorTypes';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { SessionTerminationReason } from '../../core/playback/playbackSessionEvents';

const channel = new ChannelObject('channel-1', 'One', '', 1);
const request = { media: channel, playable: channel };

it("refuses a stream beyond the account's limit until another has ended, and logs no ticket", async () => {
  const { adapter, log } = await signedInAtOperator(DEMO_ACCOUNTS.family);
  const manager = adapter.getPlaybackSessionManager();
  const [first, second] = await Promise.all([manager.createSession(request), manager.createSession(request)]);
  await expect(manager.createSession(request)).rejects.toMatchObject({
    type: MWErrorType.PlaybackTooManyConcurrentSessions,
  });
  await first.terminate(SessionTerminationReason.UserAction);
  const third = await manager.createSession(request);
  await Promise.all([second, third].map((session) => session.terminate(SessionTerminationReason.UserAction)));
  expect(log()).not.toContain(first.getCurrentAsset().ticket);
});

it("does not count a guest's stream", async () => {
  const { adapter, control } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  bindFakeAdapterContext({ viewer: { isGuest: true } });
  await adapter.createPlaybackSession({ assetId: channel.id, id: channel.id });
  expect(await control.fetchRequests({ service: 'concurrency-control' })).toEqual([]);
});

it.each([
  ['abroad', MWErrorType.PlaybackLocationForbidden],
  ['behindProxy', MWErrorType.PlaybackVPNForbidden],
] as const)('neither lets a stream go on nor renews its ticket once the viewer is %s', async (whereabouts, type) => {
  const { adapter, control } = await signedInAtOperator(DEMO_ACCOUNTS.demo);
  const subject = { assetId: channel.id, id: channel.id };
  await adapter.geoLocationPlaybackCheck(subject);
  await control.moveViewers(whereabouts);
  await expect(adapter.geoLocationPlaybackCheck(subject)).rejects.toMatchObject({ type });
  await expect(adapter.renewPlaybackSession(subject)).rejects.toMatchObject({ type });
});

it('tells which events are live, and when to ask again', async () => {
  // The operator starts an event every two hours, and numbers them from 1970.
  const { adapter } = await signedInAtOperator(DEMO_ACCOUNTS.demo, { clock: { nowMs: () => 15 * HOUR_MS } });
  expect(await adapter.getLiveEventsStatuses(['live-event-7', 'live-event-8', 'film-1'])).toEqual({
    events: new Map([
      ['live-event-7', { isLive: true }],
      ['live-event-8', { isLive: false }],
    ]),
    nextUpdateDelay: MINUTE_MS,
  });
});
