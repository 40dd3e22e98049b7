/*
 * Runs `Preview` against the real main player over a faked native one. The first table checks
 * which item is chosen for a media; the other tests check what happens to the stream when the
 * preview ends, is disposed, or meets playback that the viewer asked for. `show` starts a preview
 * and collects its events in order, and most expectations compare that list with the state of the
 * player.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PreviewObject } from '../../../model/media/PreviewObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { PlayerViews } from '../../../playback/PlayerViews';
import { NativeNotificationEvent } from '../../../services/system/systemEvents';
import { pass, playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { Preview } from './Preview';

const { HeroBanner, Fullscreen } = PlayerViews;
const CLIP_S = 12;

/**
 * A film isn't allowed to play unless it is wrapped in `playable`, which is how the table tells a
 * withheld trailer from a usable one.
 */
const film = (id: string, clips: Partial<TitleObject> = {}) => Object.assign(new TitleObject(id), clips);
const clip = (id: string) => playable(new PreviewObject(id));
/**
 * Times are seconds from now: -60 to 60 is on air, 60 to 120 has yet to begin.
 */
const airing = (channelId: string, fromS: number, toS: number) => {
  const [start, end] = [fromS, toS].map((seconds) => new Date(Date.now() + seconds * SECOND_MS));
  return new EventObject('event', '', undefined, start, end, channelId);
};

function setUp() {
  const stage = setUpOnDemand({ durationS: CLIP_S });
  // Only the title 'known' gains a clip when it is fetched whole; any other comes back as bare as
  // it was, so the search ends with nothing.
  const getTitleById = async (id: string) => film(id, id === 'known' ? { previews: [clip('fetched')] } : {});
  Object.assign(mw.catalog, { getTitleById });
  async function show(media: MediaObject) {
    const news: string[] = [];
    const preview = new Preview(media, HeroBanner);
    // The listeners are added before `start`, so the list holds the events from the first one on.
    for (const event of ['started', 'stopped', 'ended'] as const) preview.on(event, () => news.push(event));
    void preview.start({ mute: true });
    await pass(500);
    return { preview, news };
  }
  return { ...stage, show };
}

beforeEach(() => void vi.useFakeTimers());

// The first row has both kinds of clip and expects the preview to win over the trailer. The last
// row is on air, but on a channel that the catalogue doesn't know.
it.each([
  { media: () => film('film', { trailers: [playable(film('trailer'))], previews: [clip('clip')] }), plays: 'clip' },
  { media: () => film('film', { trailers: [film('withheld'), playable(film('trailer'))] }), plays: 'trailer' },
  { media: () => film('known'), plays: 'fetched' },
  { media: () => film('without clips'), plays: undefined },
  { media: () => airing('a', -60, 60), plays: 'a' },
  { media: () => airing('a', 60, 120), plays: undefined },
  { media: () => airing('not in the line-up', -60, 60), plays: undefined },
])('plays $plays', async ({ media, plays }) => {
  const { player, show } = setUp();
  const { news } = await show(media());
  expect([player.getCurrentMedia()?.id, news]).toEqual([plays, plays ? ['started'] : []]);
  if (plays) expect([player.getPlayerViewId(), player.isAudioMuted()]).toEqual([HeroBanner, true]);
});

it('gives the stream back at its end, after a failure and when it is no longer wanted', async () => {
  const { player, native, backOffice, device, show } = setUp();
  // Each ending comes from another side: the clip runs out, the native player reports an error, or
  // the system asks for playback to stop. Only the first may add 'ended', and it must follow
  // 'stopped'.
  const endings = [
    { end: () => pass(CLIP_S * SECOND_MS), expected: 'stopped ended' },
    { end: () => native.report('error', { error: MWErrorType.HttpTimeout }), expected: 'stopped' },
    { end: () => device.notify(NativeNotificationEvent.PlaybackStopRequest), expected: 'stopped' },
  ];
  for (const { end, expected } of endings) {
    const { news } = await show(film('film', { trailers: [playable(film('trailer'))] }));
    await end();
    await pass(500);
    // The first entry is 'started', which every round shares, so the comparison begins after it.
    expect(news.slice(1).join(' ')).toBe(expected);
    expect([player.isPlayerActive(), native.url, backOffice.countedIds]).toEqual([false, undefined, []]);
  }
  const { preview, news } = await show(airing('a', -60, 60));
  preview.dispose();
  await pass(500);
  expect([news, native.url, backOffice.countedIds]).toEqual([['started', 'stopped'], undefined, []]);
});

it('leaves what the viewer watches alone', async () => {
  const { player, native, channels, show } = setUp();
  const { preview, news } = await show(airing('a', -60, 60));
  // The viewer's own playback takes the player over on another view. Disposing the preview
  // afterwards must neither stop channel 'b' nor report 'stopped' a second time.
  void player.start(Fullscreen, channels[1]);
  await pass(500);
  preview.dispose();
  // This preview arrives while Fullscreen has the player, so it has to give way without a start.
  const { preview: late } = await show(airing('a', -60, 60));
  late.dispose();
  await pass(500);
  expect([news, native.url, player.getPlayerViewId()]).toEqual([['started', 'stopped'], 'b', Fullscreen]);
});

it('leaves the next screen what was read ahead for it', async () => {
  const { player, native, channels, show } = setUp();
  const { preview } = await show(airing('a', -60, 60));
  player.preload(channels[1]);
  // The spy goes in after the test's own read-ahead, so an empty list of calls means that nothing
  // was preloaded again.
  const preload = vi.spyOn(player, 'preload');
  // Disposal and the next start fall in the same task, as when one screen gives way to another.
  // The preview puts its stop off by a microtask for this order.
  preview.dispose();
  void player.start(Fullscreen, channels[1]);
  await pass(500);
  expect([preload.mock.calls, native.url]).toEqual([[], 'b']);
});

it('starts nothing once it has been given up', async () => {
  const { native, show } = setUp();
  const preview = new Preview(film('known'), HeroBanner);
  const started = preview.start({});
  // Comes while `start` is still waiting for the title to be fetched, so the flag has to be looked
  // at after that wait.
  preview.dispose();
  await started;
  expect(native.startedUrls).toEqual([]);
  // The same title does play when it is left alone, so the empty list above is due to the
  // disposal.
  expect((await show(film('known'))).news).toEqual(['started']);
});
