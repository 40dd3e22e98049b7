/*
 * Plays channels against the demo operator and compares the leases that it counts with what the
 * viewer is told. The tests cover fast zapping, a service that forgets its leases, a lease nobody
 * knows of, refusals and an outdated licence token. The requests run on in the background after a
 * session is started, so most expectations are polled until they hold. The household may play two
 * streams at once, and the numbers in the tests rest on that.
 */
import { expect, test, vi } from 'vitest';
import { keyIdOf } from '../../../../operator/streams/Keyring';
import { signedInAtPellagonOperator } from '../../../../operator/testing/adapterAtOperator';
import { MWErrorReasonType } from '../../../core/errorTypes';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import { bindFakeAdapterContext } from '../../../testing/fakeAdapterContext';
import { boProxy } from '../../core/boProxy';
import { HttpStatus, RequestHeadersKeys } from '../../core/http/httpVocabulary';
import type { PlaybackSession } from '../../core/playback/PlaybackSession';
import { PlaybackSessionEvent, SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import type { RootReporter } from '../../core/RootReporter';
import { channelsFromJson } from '../mappers/channelMapper';
import { command } from '../protocol/commands';
import { QdxTvPlaybackType } from '../protocol/vocabulary';

/** A household with two streams. */
async function atTelevision() {
  const stage = await signedInAtPellagonOperator({ username: 'family', password: 'family' });
  const { adapter, control } = stage;
  // LeasedSession calls this one method of the reporter when its lease fails, so the stub needs no
  // other.
  const reporter: Partial<RootReporter> = { handleKeepAliveError: () => {} };
  vi.spyOn(boProxy, 'reporter', 'get').mockReturnValue(reporter as RootReporter);
  const line = channelsFromJson(await adapter.commands.ask(command('tv_get_channels')));
  // Channels without a subscription are left out, so that a refusal can only concern the lease.
  const channels = line.filter(({ isSubscribed }) => isSubscribed);
  bindFakeAdapterContext({ channels });
  const sessions = adapter.getPlaybackSessionManager();
  const refusals: unknown[] = [];
  async function watch(channel: ChannelObject): Promise<PlaybackSession> {
    const session = await sessions.createSession({ media: channel, playable: channel });
    // Listens before the session is initialized, so that no refusal can slip by unheard.
    session.on(PlaybackSessionEvent.SessionError, ({ extra }) => void refusals.push(extra));
    session.initialize();
    return session;
  }
  // Asks the operator and not the client, so a lease that the client has lost track of counts too.
  const leased = async () => (await control.fetchLeases()).map(({ streamOf }) => streamOf);
  return { ...stage, channels, sessions, watch, refusals, leased };
}

test('twenty fast zaps leave one lease, and none is refused', async () => {
  const { channels, watch, refusals, leased } = await atTelevision();
  const visited = channels.slice(0, 20);
  for (const [index, channel] of visited.entries()) {
    const session = await watch(channel);
    // The end is not waited for, so the next channel starts while the former lease is still being
    // returned. The last session goes on playing, and its lease is the one that must remain.
    if (index < visited.length - 1) void session.terminate(SessionTerminationReason.UserAction);
  }
  await vi.waitFor(async () => expect(await leased()).toEqual([visited.at(-1)?.id]));
  // With two places, a start that did not wait for the returns would soon be one stream too many.
  expect(refusals).toEqual([]);
});

test('a service that has forgotten sessions and leases has the lease again at the next renewal', async () => {
  const { channels, watch, control, leased } = await atTelevision();
  const session = await watch(channels[0] ?? expect.unreachable());
  await vi.waitFor(async () => expect(await leased()).toHaveLength(1));
  // Both the lease and the sign-in tokens are gone, so the renewal has to get past two obstacles.
  await control.endLeases();
  await control.expireTokens();
  // Does what the timer would do shortly before the lease ends, without the wait.
  session.initialize();
  await vi.waitFor(async () => expect(await leased()).toHaveLength(1), { timeout: 4000 });
});

test('a lease whose answer was lost stands in the way of one start only', async () => {
  const { adapter, channels, watch, refusals, leased } = await atTelevision();
  const [first, second] = channels;
  if (!first || !second) throw new Error('Too few channels');
  await watch(first);
  await vi.waitFor(async () => expect(await leased()).toHaveLength(1));
  const deviceId = boProxy.sso.getDevicePublicId();
  // Sent past the session, so no part of the client learns the id of this lease. Together with
  // that of the first channel it fills both places.
  await adapter.commands.ask(command('tv_play_lease_new', first.id, deviceId, QdxTvPlaybackType.LIVE));
  await watch(second);
  await vi.waitFor(() => expect(refusals).toHaveLength(1));
  // The refusal before has made the manager forget its earlier cancellation. This start therefore
  // clears the leases of the device first, and only the second channel holds one afterwards.
  await watch(second);
  await vi.waitFor(async () => expect(await leased()).toEqual([second.id]));
  expect(refusals).toHaveLength(1);
});

test('a stream too many hears why, and so does a viewer who is away, in the words of the operator', async () => {
  const { channels, watch, refusals, control, leased } = await atTelevision();
  const [first, second, third] = channels;
  if (!first || !second || !third) throw new Error('Too few channels');
  const session = await watch(first);
  await watch(second);
  await vi.waitFor(async () => expect(await leased()).toHaveLength(2));
  await watch(third);
  await vi.waitFor(() => expect(refusals).toHaveLength(1));
  // toEqual passes over undefined fields, so the absent userMessage need not be listed.
  expect(refusals).toEqual([{ reasonType: MWErrorReasonType.PellagonCPLLimitReached }]);

  await session.terminate(SessionTerminationReason.UserAction);
  await control.moveViewers('abroad');
  // The place is free again, so this refusal is due to the network and no longer to the number of
  // streams.
  await watch(third);
  await vi.waitFor(() => expect(refusals).toHaveLength(2));
  // This time the answer is marked for the viewer, so the operator's text arrives next to the
  // reason.
  expect(refusals[1]).toEqual({
    reasonType: MWErrorReasonType.PellagonCPLNewNetworkRestriction,
    userMessage: expect.stringContaining('at home'),
  });
});

test('a licence token that ended before its time is replaced once the playback has failed', async () => {
  const { channels, sessions, watch, control, url } = await atTelevision();
  const channel = channels.find(({ id }) => id === 'channel-24') ?? expect.unreachable();
  // Plays the part of the player: it asks for a licence with the credentials of the session and
  // returns just the HTTP status.
  async function askLicence(session: PlaybackSession): Promise<number> {
    const { ticket = '', drmAsset } = session.getCurrentAsset();
    const { encKeyId: keyID = '', drmToken = '' } = drmAsset?.customParameters ?? {};
    const query = new URLSearchParams({ keyID, tokenID: ticket });
    const headers = { [RequestHeadersKeys.XPellagonDrmToken]: drmToken };
    const body = JSON.stringify({ kids: [keyIdOf(keyID).toString('base64url')] });
    return (await fetch(`${url}/licence?${query}`, { method: 'POST', headers, body })).status;
  }
  // Fills the token store. Since the viewer ended this session, the token is kept for the next
  // one.
  await sessions.destroySession(await watch(channel), SessionTerminationReason.UserAction);
  await control.expireTokens();
  const refused = await watch(channel);
  // The session was built with the kept token, which the service no longer accepts. The client
  // can't know that until a playback fails.
  expect(await askLicence(refused)).toBe(HttpStatus.Unauthorized);
  // Any reason but UserAction makes the manager drop the token, so the following start fetches one
  // that the service accepts.
  await sessions.destroySession(refused, SessionTerminationReason.Other);
  expect(await askLicence(await watch(channel))).toBe(HttpStatus.Ok);
});
