// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { EventEmitter } from '../../core/EventEmitter';
import { mw } from '../../core/mw';
import { EventObject } from '../../model/media/EventObject';
import { PlayerEvent } from '../../playback/playerEvents';
import { playable } from '../../testing/onDemandStage';
import { setUpPlayback } from '../../testing/playbackStage';
import { act, advance, renderHook } from '../../testing/render';
import { useTelevisionSet } from './useTelevisionSet';

const navigation = vi.hoisted(() => ({ dispatch: vi.fn(), getParent: () => undefined, getState: () => undefined }));
vi.mock('../../ui/frame/navigation/useNavigation', () => ({ useNavigation: () => navigation }));

it('behind live, tells about the programme on the screen and starts that one over', async () => {
  vi.useFakeTimers();
  const hourMs = 3_600_000;
  const hourFrom = (id: string, startMs: number) =>
    playable(new EventObject(id, id, undefined, new Date(startMs), new Date(startMs + hourMs), 'a'));
  const film = hourFrom('film', Date.now() - hourMs);
  const news = hourFrom('news', Date.now());
  const settings = { TSTVType: 'AssetBased', keepStatesOfRecordings: false, isNPVRPossible: false } as const;
  const { native, player } = setUpPlayback({ guide: [film, news], settings });
  mw.catalog.getEventById = async () => film;
  Object.assign(mw, { pvr: new EventEmitter() });
  native.onStart = (url) => native.report('ready', { url });
  const { result } = renderHook((params) => useTelevisionSet(params, () => {}), { initialProps: { channelId: 'a' } });
  await advance(1000);
  act(() => player.notify(PlayerEvent.MediaUpdate, { event: film, changedPosition: 0 }));

  result.current.handlers.moreInfoHandler?.();
  await advance(100);
  expect(JSON.stringify(navigation.dispatch.mock.lastCall)).toContain('"film"');
  result.current.handlers.restartHandler?.();
  await advance(1000);
  expect(native.url).toBe('film');
});
