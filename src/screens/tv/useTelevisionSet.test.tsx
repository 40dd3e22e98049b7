// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { EventEmitter } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import { EventObject } from '../../model/media/EventObject';
import { ContentType } from '../../model/media/mediaTypes';
import { PlayerEvent } from '../../playback/playerEvents';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import { playable } from '../../testing/onDemandStage';
import { setUpPlayback } from '../../testing/playbackStage';
import { act, advance, renderHook } from '../../testing/render';
import { useTelevisionSet } from './useTelevisionSet';

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory needs this object. The
 * hook gets the same object at every render, so the handlers memoized on it are not rebuilt, and
 * the test can look at the calls to `dispatch`.
 */
const navigation = vi.hoisted(() => ({ dispatch: vi.fn(), getParent: () => undefined, getState: () => undefined }));
vi.mock('../../ui/frame/navigation/useNavigation', () => ({ useNavigation: () => navigation }));

it('behind live, tells about the programme on the screen and starts that one over', async () => {
  vi.useFakeTimers();
  const hourMs = 3_600_000;
  const hourFrom = (id: string, startMs: number) =>
    playable(new EventObject(id, id, undefined, new Date(startMs), new Date(startMs + hourMs), 'a'));
  // The film ran from an hour ago until now and the news starts now, so by the clock the film is
  // over and the news is on.
  const film = hourFrom('film', Date.now() - hourMs);
  const news = hourFrom('news', Date.now());
  const settings = { TSTVType: 'AssetBased', keepStatesOfRecordings: false, isNPVRPossible: false } as const;
  const { native, player } = setUpPlayback({ guide: [film, news], settings });
  mw.catalog.getEventById = async () => film;
  Object.assign(mw, { pvr: new EventEmitter() });
  // The fake native player reports that it is ready as soon as it is told to start, so playback
  // gets going without a real stream.
  native.onStart = (url) => native.report('ready', { url });
  const { result } = renderHook((params) => useTelevisionSet(params, () => {}), { initialProps: { channelId: 'a' } });
  await advance(1000);
  // The player says that it is inside the film. The film carries channel id 'a', the channel in
  // use, so it takes the place of the news as the current programme.
  act(() => player.notify(PlayerEvent.MediaUpdate, { event: film, changedPosition: 0 }));

  result.current.handlers.moreInfoHandler?.();
  await advance(100);
  // Searching the serialized action for the id keeps the test independent of how the route and its
  // parameters are nested.
  expect(JSON.stringify(navigation.dispatch.mock.lastCall)).toContain('"film"');
  result.current.handlers.restartHandler?.();
  await advance(1000);
  expect(native.url).toBe('film');
});

// Both cases wind back in the same way and differ only in whether the programme is blocked:
// blocked leads out to live, unblocked stays where the viewer was.
it.each([
  { blocked: true, contentType: ContentType.LIVE },
  { blocked: false, contentType: ContentType.NPLTV },
])('behind live, the same channel chosen again leads to $contentType where blocked is $blocked', async (expected) => {
  vi.useFakeTimers();
  const { native, player } = setUpPlayback({ settings: { keepStatesOfRecordings: false, isNPVRPossible: false } });
  Object.assign(mw, { pvr: new EventEmitter() });
  boProxy.reportersBuilder = new ReportersBuilder();
  native.onStart = (url) => native.report('ready', { url });
  const { result } = renderHook((params) => useTelevisionSet(params, () => {}), { initialProps: { channelId: 'a' } });
  await advance(1000);
  // Positions are in seconds, whereas `Date.now()` counts milliseconds.
  const endPosition = Date.now() / 1000;
  // Reports a window of 600 s that ends at `endPosition`, with the playback at the given place in
  // it.
  const reach = (position: number) =>
    act(() => native.report('positionChanged', { beginPosition: endPosition - 600, endPosition, position }));
  reach(endPosition);
  // Goes back 300 s from the live edge, which lies well inside the 600 s window.
  act(() => void player.changeParameters({ skip: -300 }));
  await advance(1000);
  reach(endPosition - 300);
  act(() => player.notify(PlayerEvent.BlockedByParentalControl, { blocked: expected.blocked }));
  // Makes sure that the playback is still behind live after the block is announced, so that a
  // change to live below can come only from choosing the channel.
  expect(player.contentType).toBe(ContentType.NPLTV);
  // Chooses the channel that is already on. Without a current channel `expect.unreachable` fails
  // the test here.
  act(() => result.current.updateCurrentChannel(result.current.currentChannel ?? expect.unreachable()));
  await advance(1000);
  expect(player.contentType).toBe(expected.contentType);
});
