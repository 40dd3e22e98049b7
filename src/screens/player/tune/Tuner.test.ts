import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BackOfficeEvent } from '../../../backoffice/core/backOfficeEvents';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { EventObject } from '../../../model/media/EventObject';
import { PlayerViews } from '../../../playback/PlayerViews';
import { setUpPlayback } from '../../../testing/playbackStage';
import { Tuner } from './Tuner';

const pass = (ms = 1000) => vi.advanceTimersByTimeAsync(ms);

async function watch(channelId?: string) {
  const stage = setUpPlayback();
  mw.catalog.getLastPlayedChannel = async () => stage.channels[2];
  stage.native.onStart = (url) => stage.native.report('ready', { url });
  const tuner = new Tuner(PlayerViews.Zapper, { channelId });
  tuner.start();
  await pass();
  return { ...stage, tuner };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('names each channel under a held key at once, and starts none of those in between', async () => {
  const { tuner, native } = await watch('a');
  let named = '';
  // A slow device drops repeats, and leaves long gaps between the others.
  for (const [index, waitMs] of [500, 2000, 250, 2000].entries()) {
    tuner.zap(1, index > 0);
    named += tuner.getState().channel?.id;
    await pass(waitMs);
  }
  expect([named, tuner.getState().status]).toEqual(['bcde', {}]);
  tuner.releaseKey();
  await pass(100);
  expect([native.startedUrls, tuner.getState().status.isReady]).toEqual([['a', 'b', 'e'], true]);
});

it('begins with the channel that was watched last, where none is chosen', async () => {
  const { tuner, native } = await watch();
  tuner.zap(1);
  await pass();
  expect(native.startedUrls).toEqual(['c', 'd']);
});

it('waits out quick presses, and a held key whose release gets lost', async () => {
  const { tuner, native } = await watch('a');
  for (let press = 0; press < 3; press++) {
    tuner.zap(1);
    tuner.releaseKey();
    await pass(200);
  }
  await pass();
  tuner.zap(1, true);
  await pass(6000);
  expect(native.startedUrls).toEqual(['a', 'b', 'd', 'e']);
});

it('zaps round the ends, skips what is not subscribed, and reads ahead in the direction of the last step', async () => {
  const { tuner, native, channels } = await watch('a');
  expect(native.preloadedUrl).toBe('b');
  channels[4].isSubscribed = false;
  tuner.zap(-1);
  await pass();
  expect([native.url, native.preloadedUrl]).toEqual(['d', 'c']);
});

it('takes no news of the channel before for its own', async () => {
  const { tuner, native } = await watch('a');
  native.onStart = undefined;
  tuner.zap(1);
  native.report('ready', { url: 'a' });
  native.report('endOfContent', { url: 'a' });
  await pass();
  expect([native.url, tuner.getState().status]).toEqual(['b', {}]);
});

it('gives the stream back when it fails, and comes back with the network', async () => {
  const { tuner, native, network, backOffice } = await watch('a');
  network.setState({ isConnected: false });
  native.report('error', { error: MWErrorType.HttpTimeout });
  await pass();
  expect([tuner.getState().status.error?.type, backOffice.countedIds]).toEqual([MWErrorType.NetworkNoConnection, []]);

  network.setState({ isConnected: true });
  await pass();
  expect([native.url, tuner.getState().status.error]).toEqual(['a', undefined]);
});

it('tries a channel that has failed again, in sight of the reason, and leaves alone who has gone on', async () => {
  const { tuner, native, backOffice } = await watch('a');
  backOffice.refusal = new MWError(MWErrorType.PlaybackSourceError);
  native.report('error', { error: MWErrorType.PlaybackSourceError });
  const countAttempts = () => backOffice.tickets.filter((id) => id === 'a').length - 1;
  await pass(29_000);
  expect(countAttempts()).toBe(0);
  await pass(30_000);
  expect([countAttempts(), tuner.getState().status.error?.type]).toEqual([1, MWErrorType.PlaybackSourceError]);

  backOffice.refusal = undefined;
  await pass(30_000);
  expect([native.url, tuner.getState().status.error]).toEqual(['a', undefined]);

  native.report('error', { error: MWErrorType.PlaybackSourceError });
  await pass();
  tuner.zap(1);
  await pass(60_000);
  expect(native.url).toBe('b');
});

it('plays anew when the session of the stream is over', async () => {
  const { native, sessions } = await watch('a');
  sessions.notify(BackOfficeEvent.LoginSessionRenewed);
  await pass();
  expect(native.startedUrls).toEqual(['a', 'a']);
});

it('plays nothing while the application is hidden, and then the channel that was chosen last', async () => {
  const { tuner, native, lifecycle, backOffice } = await watch('a');
  tuner.zap(1, true);
  lifecycle.setState('background');
  await pass();
  expect([native.url, native.preloadedUrl, backOffice.countedIds]).toEqual([undefined, undefined, []]);
  lifecycle.setState('active');
  await pass();
  expect(native.startedUrls).toEqual(['a', 'b']);
});

it('leaves no stream, preload or timer behind', async () => {
  const { tuner, native, backOffice } = await watch('a');
  tuner.zap(1, true);
  tuner.dispose();
  await pass(100);
  expect([native.url, native.preloadedUrl, backOffice.countedIds]).toEqual([undefined, undefined, []]);
  expect(vi.getTimerCount()).toBe(0);
});

it('plays the channel that was watched last in place of one that the line-up lacks', async () => {
  const { native } = await watch('gone');
  expect(native.startedUrls).toEqual(['c']);
});

it.each([
  ['isFast', MWErrorType.PlaybackChannelNotAvailable],
  ['isPPV', MWErrorType.PlaybackPPVEventNotEntitled],
] as const)('tells why a channel that %s has no stream, and starts it with its next programme', async (kind, type) => {
  const next = new EventObject('next', '', undefined, new Date(Date.now() + 4000), new Date(Date.now() + 999_000), 'a');
  const { native, channels } = setUpPlayback({ guide: [next] });
  mw.catalog.getEventById = async () => next;
  channels[0][kind] = true;
  const tuner = new Tuner(PlayerViews.Zapper, { channelId: 'a' });
  tuner.start();
  await pass();
  expect([native.startedUrls, tuner.getState().status.error?.type]).toEqual([[], type]);
  await pass(61_000);
  expect([native.startedUrls, tuner.getState().status.error]).toEqual([['a'], undefined]);
});

it('takes the picture of the same channel over from the screen before', async () => {
  const { tuner: before, native, channels } = await watch('a');
  native.report('positionChanged', { position: Date.now() / 1000, beginPosition: 0, endPosition: Date.now() / 1000 });
  await pass();
  before.dispose();
  const tuner = new Tuner(PlayerViews.Epg, { channelId: channels[0].id });
  tuner.start();
  await pass();
  expect([native.startedUrls, native.url, tuner.getState().status.isReady]).toEqual([['a'], 'a', true]);
  tuner.dispose();
  await pass();
  expect(native.url).toBeUndefined();
});
