import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import { TitleObject } from '../../model/media/TitleObject';
import { ChromecastMediaType } from '../../platform/cast';
import { PlayerEvent } from '../../playback/playerEvents';
import { pass, playable, setUpOnDemand } from '../../testing/onDemandStage';
import { ReceivedPlayback } from './ReceivedPlayback';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(boProxy, 'reporter', 'get').mockReturnValue({ notifyUIEvent() {} } as never);
});
afterEach(() => void vi.useRealTimers());

/** A film of ten minutes that was cast a minute before its end. */
async function setUp() {
  const stage = setUpOnDemand({ durationS: 600 });
  const film = playable(new TitleObject('film'));
  Object.assign(mw.catalog, { getTitleById: async () => film });
  const told: [string, unknown][] = [];
  const playback: ReceivedPlayback = new ReceivedPlayback(
    film,
    { type: ChromecastMediaType.VOD, position: 540 },
    {
      tell: (event, ...values) => void told.push([event, values[0]]),
      onEnd(end) {
        told.push([end, undefined]);
        playback.dispose();
      },
    },
  );
  playback.start();
  await pass(5000);
  /** What was told since the last call, but for the position. */
  const hear = () => told.splice(0).filter(([event]) => event !== 'MediaPlaybackPosition');
  return { ...stage, playback, told, hear };
}

it('tells each thing once, and all of it again to a sender that has just come', async () => {
  const { playback, told, hear } = await setUp();
  const [, position] = told.findLast(([event]) => event === 'MediaPlaybackPosition') ?? [];
  expect(position).toMatchObject({ position: expect.closeTo(544, -1), endPosition: 600, contentType: 'VOD' });
  const first = hear();
  expect(first).toContainEqual(['CurrentMedia', { id: 'film', type: 'VOD', vendor: '' }]);
  await pass(5000);
  expect(hear()).toEqual([]);
  playback.tellAgain();
  expect(hear().map(([event]) => event)).toEqual([...new Set(first.map(([event]) => event))]);
});

it('ends with the film', async () => {
  const { hear } = await setUp();
  hear();
  await pass(60_000);
  expect(hear().map(([event]) => event)).toEqual(['MediaPlaybackEnded']);
});

it.each([
  { error: MWErrorType.PlaybackSourceError, news: [], starts: 2 },
  { error: MWErrorType.DeviceRevokedError, news: ['Error'], starts: 1 },
])('tells of a failure that time does not mend (case %#)', async ({ error, news, starts }) => {
  const { native, hear } = await setUp();
  hear();
  native.report('error', { error });
  await pass(40_000);
  expect([hear().map(([event]) => event), native.startedUrls.length]).toEqual([news, starts]);
});

it('goes on from its place once a PIN has opened what was locked on the way', async () => {
  const { native, playback } = await setUp();
  mw.players.main.notify(PlayerEvent.BlockedByParentalControl, { blocked: true });
  playback.unblock();
  await pass(5000);
  expect(native.startedUrls.length).toBe(1);
});
