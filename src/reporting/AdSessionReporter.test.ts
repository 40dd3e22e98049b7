import { expect, it } from 'vitest';
import type { PlayerReport } from '../backoffice/core/RootReporter';
import { UIEvent } from '../backoffice/core/RootReporter';
import { MWErrorType } from '../core/errorTypes';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { ScriptedHttp, textResponse } from '../platform/fake/ScriptedHttp';
import { AdBreak } from '../playback/ads/AdBreak';
import { VastCreativeType } from '../playback/ads/adTypes';
import { PlayerError } from '../playback/PlayerError';
import { PlayerEvent } from '../playback/playerEvents';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { AdSessionReporter } from './AdSessionReporter';

const addressOf = (id: string, event: string) => `https://elsewhere.test/x?ad=${id}&event=${event}`;

function vastAd(id: string, events: readonly string[], skipDelay = -1) {
  const trackingEvents = new Map(events.map((event) => [event, [addressOf(id, event)]]));
  return {
    id,
    creatives: [{ type: VastCreativeType.Linear, duration: 4, skipDelay, trackingEvents }],
    impressionURLTemplates: [{ url: addressOf(id, 'impression') }],
    errorUrl: 'https://errors.test/?code=[ErrorCode]',
  };
}

const STAGES = ['start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete'];
const ALL_STAGES = ['start', 'impression', ...STAGES.slice(1)];

const settle = () => new Promise((resolve) => setTimeout(resolve));

/** Two advertisements of 4 s at 10 s. */
function setUp(first = vastAd('a', [...STAGES, 'playerExtend', 'progress']), second = vastAd('b', STAGES)) {
  const http = new ScriptedHttp().on('', textResponse(''));
  bindFakePlatform({ http });
  bindFakeMiddleware({ configuration: { httpRequestTimeout: 1000 } });
  const reporter = new AdSessionReporter();
  const notify = (name: PlayerEvent, payload?: unknown) =>
    reporter.handlePlayerEvent({ name, payload } as PlayerReport);
  let position = 0;
  const readBreaks = () => [new AdBreak({ timeOffset: 10, vastAds: [first, second] })];
  const info = { adBreaks: readBreaks() };
  const readAgain = () => {
    info.adBreaks = readBreaks();
  };
  notify(PlayerEvent.AdSessionInitialized, {
    url: 'https://stream.test/film?sessionId=1',
    info,
    playbackParametersProvider: { getPosition: () => position },
    isReportingRequired: () => true,
  });
  const play = async (...positions: number[]) => {
    for (position of positions) {
      notify(PlayerEvent.PositionChanged, { bufferedPosition: position + 3 });
      await settle();
    }
  };
  const sent = (id: string) =>
    http.requestsTo(`https://stream.test/film?ad=${id}&`).map(({ url }) => url.replace(/.*=/, ''));
  return { http, reporter, notify, play, sent, readAgain };
}

it.each([
  { title: 'once a second', positions: [9.6, 10.6, 11.6, 12.6, 13.6, 14.6, 15.6, 16.6, 17.6, 18.6] },
  { title: 'late and unevenly', positions: [8.9, 11.7, 12.99, 14.1, 16.9, 19.2] },
])('tracks each advertisement once and in order where the player reports $title', async ({ positions }) => {
  const { play, sent } = setUp();
  await play(...positions);
  expect([sent('a'), sent('b')]).toEqual([ALL_STAGES, ALL_STAGES]);

  await play(9, 10.5, 11.2);
  expect(sent('a')).toEqual([...ALL_STAGES, 'start', 'impression', 'firstQuartile']);
});

it('counts nothing as watched that was skipped, wound through or not reached', async () => {
  const { reporter, notify, play, sent } = setUp();
  await play(9.6, 10.6);
  reporter.handleUIEvent({ name: UIEvent.PlayerSkip, payload: { bySeconds: 2 } });
  await play(12.9, 13.9);
  expect(sent('a')).toEqual(['start', 'impression']);

  await play(30);
  notify(PlayerEvent.Rewinding);
  await play(17.5, 15.5);
  notify(PlayerEvent.RewindStopped);
  await play(16.5, 17.5);
  expect(sent('b')).toEqual([]);
});

it('goes on with the advertisement that plays when the list of all is read again', async () => {
  const { readAgain, play, sent } = setUp();
  await play(9.6, 10.6);
  readAgain();
  await play(11.6);
  expect(sent('a')).toEqual(['start', 'impression', 'firstQuartile']);
});

it('tells of loading past those that do not ask, and of progress only where one may skip', async () => {
  const { play, sent } = setUp(vastAd('a', ['progress']), vastAd('b', ['loaded', 'progress'], 2));
  await play(9.6, 10.6, 11.6);
  expect([sent('a'), sent('b')]).toEqual([['impression'], ['loaded']]);
  await play(14.6, 15.6, 16.6, 17.6);
  expect(sent('b')).toEqual(['loaded', 'impression', 'progress', 'progress']);
});

it('tells what happens to the player during an advertisement', async () => {
  const { http, reporter, notify, play, sent } = setUp();
  const fail = (type: MWErrorType) => notify(PlayerEvent.Error, new PlayerError(type));
  reporter.handleUIEvent({ name: UIEvent.PlayerExtend, payload: undefined });
  fail(MWErrorType.PlaybackSourceError);
  await play(9.6, 10.6);
  reporter.handleUIEvent({ name: UIEvent.PlayerExtend, payload: undefined });
  fail(MWErrorType.PlaybackSourceError);
  fail(MWErrorType.PlaybackVPNForbidden);
  fail(MWErrorType.HttpTimeout);
  expect(sent('a')).toEqual(['start', 'impression', 'playerExtend']);
  expect(http.requestsTo('errors.test').map(({ url }) => url)).toEqual([
    'https://errors.test/?code=405',
    'https://errors.test/?code=900',
  ]);
});

it('tries again what did not get through, as long as the advertisement plays', async () => {
  const { http, play, sent } = setUp();
  http.on('event=start', new Error('down'), textResponse(''));
  await play(9.6, 10.6, 11.6);
  expect(sent('a')).toEqual(['start', 'impression', 'start', 'firstQuartile']);
});
