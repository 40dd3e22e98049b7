/*
 * Runs a CastSession against a FakeCast sender on fake timers, linked so that castInstead and the
 * Tuner can hand it what the viewer starts. The tests connect and drop the receiver or let the
 * sender notify events, then compare what was sent with what the session tells. The last two add a
 * Tuner, to check which side plays: the local player or the receiver.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { mw } from '../../../core/mw';
import { EventObject } from '../../../model/media/EventObject';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { ChromecastMediaType } from '../../../platform/cast';
import { FakeCast } from '../../../platform/fake/FakeCast';
import { PlayerViews } from '../../../playback/PlayerViews';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { pass, playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { Tuner } from '../tune/Tuner';
import { CastSession } from './CastSession';
import { castInstead, linkCastSession } from './castLink';

const { Disconnected, Connecting, Connected, MediaConnecting, MediaConnected } = ChromecastConnectionState;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const film = playable(new TitleObject('film'), { duration: 600 });
const another = playable(new TitleObject('another'));

async function setUp() {
  const { channels, player } = setUpOnDemand();
  // These answers turn up in what is sent: 'token' as BOToken, 'IL' as countryCode and 'account'
  // as ssoId.
  bindFakeAdapters(
    {},
    {
      getBoUrl: async () => 'https://bo.example',
      getToken: async () => 'token',
      getCountryCode: () => 'IL',
      getIdentity: () => ({ id: 'account' }) as never,
    },
  );
  const sender = new FakeCast();
  const session = new CastSession(sender);
  const states: ChromecastConnectionState[] = [];
  session.on('change', () => {
    const { current } = session.getValue().connectionState;
    // The session also notifies of changes that leave the connection alone, such as a new device
    // list, so repeats are dropped.
    if (states.at(-1) !== current) states.push(current);
  });
  linkCastSession(session);
  session.start();
  await pass(0);
  // read is a function because every change replaces the session's value; one kept from before
  // would show old facts.
  return { sender, session, player, states, channel: channels[0], read: () => session.getValue() };
}

it('plays on the receiver what waited for the connection, from its place, until the viewer lets go', async () => {
  const { sender, states, read } = await setUp();
  expect(read().availableDevices).toHaveLength(2);
  read().castAfterConnecting(film, 120);
  void sender.connectDevice('kitchen');
  await pass(3000);
  expect(sender.sent).toMatchObject([
    {
      SSOConfig: { BOToken: 'token', countryCode: 'IL' },
      customer: { ssoId: 'account', profileId: 'viewer', deviceId: '' },
      media: { id: 'film', type: 'VOD', position: 120, duration: 600 },
    },
  ]);
  expect(read()).toMatchObject({ currentDevice: { id: 'kitchen' }, media: film, isPaused: false });
  await sender.pause();
  expect(read().isPaused).toBe(true);

  await sender.disconnectAllDevices();
  expect(read()).toMatchObject({ media: undefined, currentDevice: undefined, isPaused: false });
  // The first Disconnected comes with the device list, before anything is connected. The second
  // Connected is the media ending just before the session does.
  expect(states).toEqual([
    Disconnected,
    Connecting,
    Connected,
    MediaConnecting,
    MediaConnected,
    Connected,
    Disconnected,
  ]);
});

it('takes over what is started while a receiver is connected, also a film that it plays and that begins anew', async () => {
  const { sender, channel } = await setUp();
  // With no receiver connected the film isn't taken over, and the caller learns it from false.
  expect(castInstead(film)).toBe(false);
  await Promise.all([sender.connectDevice('kitchen'), pass(1000)]);
  const prepare = vi.fn(async () => {});
  expect(castInstead(film, 30, prepare)).toBe(true);
  await pass(2000);
  // The film is already on the receiver, yet a given position of 0 sends it again from the
  // beginning.
  expect(castInstead(film, 0)).toBe(true);
  await pass(2000);
  expect(castInstead(channel)).toBe(true);
  await pass(2000);
  expect(prepare).toHaveBeenCalledOnce();
  expect(sender.sent.map(({ media }) => media)).toEqual([
    expect.objectContaining({ id: 'film', position: 30 }),
    expect.objectContaining({ id: 'film', position: 0 }),
    expect.not.objectContaining({ duration: expect.anything() }),
  ]);
});

it('casts what is started, also if the viewer had closed the list of receivers over it before', async () => {
  const { sender, read } = await setUp();
  read().castAfterConnecting(film, 120);
  read().clearCastAfterConnectingRequest();
  await Promise.all([sender.connectDevice('kitchen'), pass(1000)]);
  // The request was withdrawn before the connection, so connecting finds nothing waiting.
  expect(sender.sent).toEqual([]);
  expect(castInstead(film)).toBe(true);
  await pass(2000);
  expect(sender.sent).toHaveLength(1);
});

it('casts again what a receiver may have lost while it was out of reach, unless that says that it plays', async () => {
  const { sender, read } = await setUp();
  await Promise.all([sender.connectDevice('kitchen'), pass(1000)]);
  // Each round casts the film, loses the receiver and gets it back. Suspending clears the
  // session's media, so in the second round the film counts as new and is sent a second time.
  for (const times of [1, 2]) {
    castInstead(film);
    await pass(2000);
    expect(sender.sent).toHaveLength(times);
    sender.events.notify('SessionSuspended');
    expect(castInstead(film)).toBe(false);
    sender.events.notify('SessionResumed', { id: 'kitchen' });
  }
  // The reported id is that of the media kept at suspension, so the film itself comes back without
  // a catalogue lookup.
  sender.events.notify('CurrentMedia', { id: film.id, type: ChromecastMediaType.VOD });
  await pass(0);
  expect(read()).toMatchObject({ media: film, connectionState: { current: MediaConnected } });
});

it('names the programme of a channel once the guide answers again', async () => {
  const { read, channel, sender } = await setUp();
  const programme = new EventObject('on', '', undefined, new Date(), new Date(Date.now() + 3600_000), channel.id);
  vi.spyOn(mw.catalog, 'getCurrentEvent').mockRejectedValueOnce(new Error('away')).mockResolvedValue(programme);
  await Promise.all([sender.connectDevice('kitchen'), pass(1000)]);
  castInstead(channel);
  await pass(2000);
  expect(read().event).toBeUndefined();
  // The failed lookup passes a delay of 0, which is raised to one minute. At 2 s there is no
  // programme yet; at 62 s the second lookup has brought it.
  await pass(60_000);
  expect(read().event).toBe(programme);
});

it('says so when a receiver refuses, unless the viewer has gone on to something else', async () => {
  const { sender, read } = await setUp();
  await Promise.all([sender.connectDevice('kitchen'), pass(1000)]);
  vi.spyOn(sender, 'castMedia').mockRejectedValueOnce(new Error('refused'));
  read().castMedia(film);
  // This cast moves the counter on before the film's refusal arrives, so that refusal finds
  // another number and is dropped.
  read().castMedia(another);
  await pass(2000);
  expect(read()).toMatchObject({ hasFailed: false, media: another });
  vi.spyOn(sender, 'castMedia').mockRejectedValueOnce(new Error('refused'));
  // Nothing follows this time, so the refusal still concerns the current sending and ends the
  // media with hasFailed.
  read().castMedia(film);
  await pass(0);
  expect(read()).toMatchObject({ hasFailed: true, media: undefined, connectionState: { current: Connected } });
});

it('takes a channel over from the television, which goes on here when the receiver is let go', async () => {
  const { sender, player, read, channel } = await setUp();
  Object.assign(mw.customer, { currentProfile: undefined });
  const tuner = new Tuner(PlayerViews.Zapper, { channelId: channel.id });
  tuner.start();
  await pass(3000);
  expect(player.getCurrentMedia()?.id).toBe(channel.id);
  await Promise.all([sender.connectDevice('kitchen'), pass(3000)]);
  expect([player.isPlayerInitialized(), read().media?.id]).toEqual([false, channel.id]);
  tuner.retry();
  await pass(2000);
  expect(sender.sent, 'the same channel is left alone').toHaveLength(1);
  tuner.zap(1);
  await pass(3000);
  expect([player.isPlayerInitialized(), read().media?.id]).toEqual([false, 'b']);

  await sender.disconnectAllDevices();
  await pass(3000);
  // Back on this device it is 'b', which was zapped to while casting, not the channel that was
  // first taken over.
  expect(player.getCurrentMedia()?.id).toBe('b');
  tuner.dispose();
});

it('leaves a receiver its film while the viewer looks at television, until they choose a channel', async () => {
  const { sender, player, read, channel } = await setUp();
  Object.assign(mw.customer, { currentProfile: undefined });
  mw.catalog.getLastPlayedChannel = async () => channel;
  await Promise.all([sender.connectDevice('kitchen'), pass(1000)]);
  castInstead(film);
  const tuner = new Tuner(PlayerViews.Zapper);
  tuner.start();
  await pass(3000);
  expect([tuner.getState().channel, read().media, player.isPlayerInitialized()]).toEqual([channel, film, false]);

  sender.events.notify('SessionSuspended');
  // The session is now connected but has no media until the next event; the tuner mustn't put its
  // own channel into that gap.
  sender.events.notify('SessionResumed', { id: 'kitchen' });
  sender.events.notify('CurrentMedia', { id: film.id, type: ChromecastMediaType.VOD });
  await pass(3000);
  expect([read().media, player.isPlayerInitialized()], 'also after it was out of reach').toEqual([film, false]);

  tuner.choose(channel);
  await pass(3000);
  expect(read().media).toBe(channel);
  // The choice of a channel ends with this visit: started again, the tuner must leave the film
  // alone.
  tuner.dispose();
  castInstead(film);
  await pass(3000);
  tuner.start();
  await pass(3000);
  expect(read().media, 'a choice holds for one visit').toBe(film);
  tuner.dispose();
});
