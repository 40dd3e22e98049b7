import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { RequestHeadersKeys } from '../../backoffice/core/http/httpVocabulary';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Location } from '../../model/media/ChannelObject';
import { EventObject } from '../../model/media/EventObject';
import { ContentType } from '../../model/media/mediaTypes';
import { PlaybackFailure } from '../../platform/nativePlayer';
import { GUIDE_DELAY_MS, setUpPlayback } from '../../testing/playbackStage';
import { PlayerViews } from '../PlayerViews';

const NOW_S = 1_800_000_000;
const CHILD = { isPCEnabled: true, pcRatings: { Board: 'PG' } };
const ADDRESS = 'DVBT://233a.1004.1044';

beforeEach(() => void vi.useFakeTimers({ now: NOW_S * 1000 }));
afterEach(() => void vi.useRealTimers());

function airing(rating: string, fromS = -60, toS = 600): EventObject {
  const event = new EventObject(
    rating,
    '',
    undefined,
    new Date((NOW_S + fromS) * 1000),
    new Date((NOW_S + toS) * 1000),
  );
  event.pcRatings = [{ authority: 'Board', value: rating, minimumAge: -1, advisories: [] }];
  return event;
}

async function tune(facts: Parameters<typeof setUpPlayback>[0] = {}, hasFallback = false) {
  const stage = setUpPlayback(facts);
  const { player, native, channels } = stage;
  channels[0].location = new Location(ADDRESS, hasFallback);
  const start = () => player.start(PlayerViews.Zapper, channels[0]);
  const reach = async (offsetS: number) => {
    native.report('positionChanged', { beginPosition: NOW_S - 7200, endPosition: NOW_S, position: NOW_S + offsetS });
    await vi.advanceTimersByTimeAsync(4 * GUIDE_DELAY_MS);
  };
  return { ...stage, start, reach };
}

it('plays what the tuner receives, without a ticket and without a word to the ad server', async () => {
  const { native, backOffice, start } = await tune();
  await start();
  const { url, requestHeaders = {} } = native.records[0] ?? {};
  expect([url, backOffice.tickets]).toEqual([ADDRESS, []]);
  expect(RequestHeadersKeys.XClientParams in requestHeaders).toBe(false);
});

it('cannot be wound back, however much of the past the tuner claims to have', async () => {
  const guide = [airing('G')];
  vi.spyOn(EventObject.prototype, 'hasTstv', 'get').mockReturnValue(true);
  const { player, native, start, reach } = await tune({ guide, settings: { npltvEnabled: true } });
  await start();
  native.report('ready', { url: ADDRESS });
  await reach(-1);
  expect(player.getPlaybackLimitations()).toMatchObject({
    allowPause: false,
    allowRewind: false,
    allowSkipBackward: false,
    allowRestart: true,
  });
  await player.changeParameters({ skip: -60 });
  expect(player.contentType).toBe(ContentType.LIVE);
});

it('is neither seen nor heard before its programme is known to be allowed, nor once a forbidden one follows', async () => {
  const guide = [airing('G', -60, 60), airing('R', 60, 600)];
  const { player, native, start, reach } = await tune({ profile: CHILD, guide });
  const findOutput = () => {
    const told = native.records.filter(({ hideVideo }) => hideVideo !== undefined);
    return told.map(({ hideVideo, mute, dvbMute }) => [hideVideo, mute, dvbMute].join()).pop();
  };
  await start();
  expect(findOutput()).toBe('true,true,true');
  await reach(1);
  expect(findOutput()).toBe('false,false,false');
  await reach(61);
  expect(findOutput()).toBe('true,true,true');
  await player.changeParameters({ volume: 0.5 });
  expect(native.records.pop()?.dvbMute, 'no other record lifts it').toBe(true);
});

it('is seen and heard once the back office has counted it', async () => {
  const { native, backOffice, start } = await tune();
  const session = { sessionId: 'a', asset: { url: ADDRESS } };
  backOffice.offerSession = async (request) => ({ ...session, accept: () => backOffice.createSession(request) });
  await start();
  const told = native.records.filter(({ dvbMute }) => dvbMute !== undefined);
  expect(told.map(({ hideVideo, dvbMute }) => [hideVideo, dvbMute])).toEqual([
    [true, true],
    [false, false],
  ]);
});

it.each([
  { hasFallback: true, plays: [ADDRESS, 'a'] },
  { hasFallback: false, plays: [ADDRESS] },
])('without a signal it is replaced by a stream: $hasFallback', async ({ hasFallback, plays }) => {
  const { native, start } = await tune({}, hasFallback);
  native.onStart = (url) => {
    if (url === ADDRESS) throw new PlaybackFailure(1, new MWError(MWErrorType.NativePlayerNoDVBSignal));
  };
  const outcome = start().catch(({ type }) => type);
  await vi.advanceTimersByTimeAsync(1000);
  expect(native.startedUrls).toEqual(plays);
  expect(await outcome).toBe(hasFallback ? undefined : MWErrorType.NativePlayerNoDVBSignal);
});
