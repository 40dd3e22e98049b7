import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { ContentType } from '../../../model/media/mediaTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { PlayerViews } from '../../../playback/PlayerViews';
import { RewindDirection } from '../../../playback/rewinder/rewinderTypes';
import { pass, playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { PlaybackSteering } from './PlaybackSteering';

// A mouse seeks without holding the picture.
vi.mock('../../../platform/flags', async (load) => ({ ...(await load<object>()), isDesktopBrowser: false }));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(boProxy, 'reporter', 'get').mockReturnValue({ notifyUIEvent() {} } as never);
});
afterEach(() => void vi.useRealTimers());

/** A film that has played for some seconds. */
async function setUp(permissions = { allowPause: true, allowSkipForward: true, allowSkipBackward: true }) {
  const stage = setUpOnDemand();
  stage.backOffice.assetOf = (url) => ({ url, playbackLimitations: permissions });
  vi.spyOn(stage.player, 'getPlaybackLimitations').mockReturnValue(permissions);
  const steering = new PlaybackSteering(stage.player);
  steering.start();
  await stage.start(playable(new TitleObject('film')));
  await pass(5000);
  const read = () => {
    const { position = 0, playRate } = stage.player.getParameters();
    return { position: Math.round(position), playRate, paused: steering.getState().paused };
  };
  return { ...stage, steering, read };
}

it('holds the picture while the viewer seeks, which is no pause, and plays on from the chosen place', async () => {
  const { steering, read } = await setUp();
  steering.beginSeek();
  await pass(3000);
  const held = read();
  expect(held).toMatchObject({ playRate: 0, paused: false });
  void steering.endSeek(600);
  expect(steering.getState().currentTime, 'at once').toBe(600);
  await pass(1000);
  expect(read()).toMatchObject({ playRate: 1, paused: false });
  expect(read().position).toBeGreaterThanOrEqual(600);
});

it.each([
  { when: 'the seek is given up', act: (steering: PlaybackSteering) => void steering.cancelSeek() },
  { when: 'the bar vanishes in the middle of it', act: (steering: PlaybackSteering) => steering.dispose() },
  {
    when: 'the viewer presses play without having chosen',
    act: (steering: PlaybackSteering) => steering.togglePause(),
  },
])('plays on from where it was when $when', async ({ act }) => {
  const { steering, read } = await setUp();
  steering.beginSeek();
  await pass(1000);
  act(steering);
  await pass(1000);
  expect(read().playRate).toBe(1);
  expect(read().position).toBeLessThan(10);
});

it('goes back to live when a seek in a live stream is given up', async () => {
  const { player, steering, read } = await setUp();
  vi.spyOn(player, 'contentType', 'get').mockReturnValue(ContentType.LIVE);
  steering.beginSeek();
  // The pause makes it another kind of playback.
  vi.spyOn(player, 'contentType', 'get').mockReturnValue(ContentType.NPLTV);
  await pass(5000);
  void steering.cancelSeek();
  await pass(100);
  expect(read().position).toBe(player.getParameters().endPosition);
});

it('leaves a paused film paused after a seek', async () => {
  const { steering, read } = await setUp();
  steering.togglePause();
  expect(steering.getState().paused, 'at once').toBe(true);
  await pass(100);
  steering.beginSeek();
  void steering.endSeek(600);
  await pass(1000);
  expect(read()).toEqual({ position: 600, playRate: 0, paused: true });
});

it('winds until the viewer presses play, and plays on from there', async () => {
  const { player, steering, read } = await setUp();
  steering.rewind(RewindDirection.FastForward);
  await pass(5000);
  expect(steering.getState().rewindSpeed).toBeGreaterThan(0);
  steering.togglePause();
  await pass(1000);
  expect([player.isRewinding(), steering.getState().rewindSpeed]).toEqual([false, 0]);
  expect(read()).toMatchObject({ playRate: 1, paused: false });
  expect(read().position).toBeGreaterThan(40);
});

it('draws the controls of another film with its picture, and steers it all the while', async () => {
  const { native, player, steering } = await setUp();
  native.contentOf = undefined;
  void player.start(PlayerViews.Fullscreen, playable(new TitleObject('next')));
  await pass(500);
  const readIds = () => [steering.getState().playedMedia?.id, steering.getDrawnState().playedMedia?.id];
  expect(readIds()).toEqual([undefined, 'film']);
  native.report('ready', { url: 'next' });
  expect(readIds()).toEqual(['next', 'film']);
  await pass(100);
  expect(readIds()).toEqual(['next', 'next']);

  void player.stop();
  await pass(900);
  expect(readIds()).toEqual([undefined, 'next']);
  await pass(200);
  expect(readIds()).toEqual([undefined, undefined]);
});

it('does nothing that the operator forbids', async () => {
  const { player, steering, read } = await setUp({
    allowPause: false,
    allowSkipForward: false,
    allowSkipBackward: false,
  });
  steering.togglePause();
  steering.skip(60);
  steering.rewind(RewindDirection.FastForward);
  await pass(1000);
  expect(read()).toMatchObject({ playRate: 1, paused: false });
  expect([read().position < 10, player.isRewinding()]).toEqual([true, false]);

  void player.changeParameters({ playRate: 0 });
  await pass(100);
  expect(read().paused).toBe(true);
  steering.togglePause();
  await pass(100);
  expect(read(), 'what stands still may always go on').toMatchObject({ playRate: 1, paused: false });
});
