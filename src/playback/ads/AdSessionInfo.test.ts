import { afterEach, expect, it, vi } from 'vitest';
import { ContentType } from '../../model/media/mediaTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { ScriptedHttp, textResponse } from '../../platform/fake/ScriptedHttp';
import { failure } from '../../testing/failure';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { contentPosition, eventPosition, streamPosition } from '../positions';
import { AdSessionInfo } from './AdSessionInfo';

afterEach(() => void vi.useRealTimers());

/** It lasts 30 s. */
const ad = (id: string, skipOffset?: string) => `<Ad id="${id}"><InLine><Creatives>
  <Creative><CompanionAds/></Creative>
  <Creative><Linear ${skipOffset ? `skipoffset="${skipOffset}"` : ''}><Duration>00:00:30</Duration></Linear></Creative>
</Creatives></InLine></Ad>`;

const adBreak = (offset: string, ...ads: string[]) =>
  `<AdBreak timeOffset="${offset}"><AdSource><VASTAdData><VAST>${ads.join('')}</VAST></VASTAdData></AdSource></AdBreak>`;

const vmap = (breaks: string, attributes = '') => textResponse(`<VMAP ${attributes}>${breaks}</VMAP>`);

const PRE_AND_MID_ROLL = vmap(adBreak('00:10:00', ad('b'), ad('c')) + adBreak('start', ad('a')));

function setUp(answers: Parameters<ScriptedHttp['on']>[1][], contentType = ContentType.VOD) {
  const http = new ScriptedHttp().on('film?sessionId=1&action=vmap', ...(answers as [Error]));
  bindFakePlatform({ http });
  bindFakeMiddleware({ configuration: { httpRequestTimeout: 1000, vmapRefreshDelta: 60 } });
  return { http, info: new AdSessionInfo('film?sessionId=1', contentType) };
}

async function read(answer = PRE_AND_MID_ROLL, contentType?: ContentType) {
  const { info } = setUp([answer], contentType);
  await info.initialize();
  return info;
}

const toContent = (info: AdSessionInfo, ...all: number[]) => all.map((at) => info.mapToUserPosition(eventPosition(at)));
const toStream = (info: AdSessionInfo, ...all: number[]) =>
  all.map((at) => info.mapToAbsolutePosition(contentPosition(at)));
const ranges = (info: AdSessionInfo) => info.adBreaksRanges.map((range) => range.join('-'));

it.each([ContentType.VOD, ContentType.TSTV])('maps the positions of %s both ways around the breaks', async (type) => {
  const info = await read(PRE_AND_MID_ROLL, type);
  expect(toContent(info, 20, 100, 630, 700)).toEqual([0, 70, 570, 610]);
  expect(toStream(info, 0, 70, 570, 571)).toEqual([0, 100, 600, 661]);
  expect(ranges(info)).toEqual(['0-30', '570-630']);
});

it('leaves the positions of live television as they are', async () => {
  const info = await read(PRE_AND_MID_ROLL, ContentType.NPLTV);
  expect([toContent(info, 700), toStream(info, 700), ranges(info)]).toEqual([[700], [700], ['0-30', '600-660']]);
});

it('counts from the offset, also from one that was set before the VMAP came', async () => {
  const { info } = setUp([PRE_AND_MID_ROLL]);
  info.setPositionOffset(streamPosition(100));
  await info.initialize();
  expect([toContent(info, 50, 600), toStream(info, 540), ranges(info)]).toEqual([[50, 540], [600], ['500-560']]);
  const inside = eventPosition(545);
  expect(info.findAdInPosition(inside, info.findAdBreakInPosition(inside))?.id).toBe('c');

  info.setPositionOffset(streamPosition(15));
  expect([toContent(info, 10), ranges(info)]).toEqual([[0], ['0-30', '570-630']]);
});

it('places the breaks by each form of offset, and leaves out those that it cannot place', async () => {
  const offsets = ['00:10:00.500', 'end', '1005500', '50%', '10:00', 'start'];
  const info = await read(vmap(offsets.map((offset) => adBreak(offset, ad('a'))).join(''), 'timeOffset="1000000"'));
  expect(info.adBreaks.map(({ timeOffset }) => timeOffset)).toEqual([0, 5, 600.5]);
});

it.each([
  { from: 0, to: 350, stopsAt: 'must' },
  { from: 0, to: 450, stopsAt: 'late' },
  { from: 0, to: 220, stopsAt: undefined },
  { from: 250, to: 350, stopsAt: undefined },
  { from: 450, to: 0, stopsAt: undefined },
])('stops a move from $from to $to at $stopsAt', async ({ from, to, stopsAt }) => {
  const breaks = [
    adBreak('00:03:20', ad('may', '00:00:05'), ad('must')),
    adBreak('00:05:00', ad('may', '10%')),
    adBreak('00:06:40', ad('late', '50%')),
  ];
  const info = await read(vmap(breaks.join('')));
  expect(info.findForwardSkippedAd(eventPosition(from), eventPosition(to))?.id).toBe(stopsAt);
});

it('shares one request, fails on what is no VMAP, and then tries again', async () => {
  const { info, http } = setUp([textResponse('<html/>', 500), vmap('')]);
  const outcomes = await Promise.allSettled([info.initialize(), info.initialize()]);
  expect(outcomes).toMatchObject([{ reason: failure('ParsingError') }, { reason: failure('ParsingError') }]);
  expect(info.initialized).toBe(false);
  await info.initialize();
  await info.initialize();
  expect([info.initialized, http.requests.length, toContent(info, 50)]).toEqual([true, 2, [50]]);
});

it('reads only a dynamic VMAP again, once a minute, and keeps its breaks over a failure', async () => {
  vi.useFakeTimers();
  const fixed = await read();
  const first = vmap(adBreak('start', ad('a')), 'type="dynamic"');
  const { info, http } = setUp([first, new Error('Down'), PRE_AND_MID_ROLL]);
  await info.initialize();
  const refreshAfter = (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000);
    return Promise.all([info.refreshVMAPIfNeeded(), info.refreshVMAPIfNeeded(), fixed.refreshVMAPIfNeeded()]);
  };
  for (const seconds of [59, 2, 59]) expect(await refreshAfter(seconds)).toEqual([false, false, false]);
  expect([http.requests.length, ranges(info)]).toEqual([2, ['0-30']]);
  expect(await refreshAfter(2)).toEqual([true, false, false]);
  expect(ranges(info)).toEqual(['0-30', '570-630']);
});
