import { createDelegatedPromise } from '../src/core/delegatedPromise';
import { expect } from './journey';
import type { Stage } from './playback/stage';
import { test } from './playback/stage';
import { pretendFastLine, watchSounds } from './playback/Watcher';

/** How far a stream may have played on before a slow machine has looked. */
const SLACK_S = 8;

const BETTER_PLAYLIST = /(720|1080)p\/playlist/;

async function expectAt(stage: Stage, position: number): Promise<void> {
  await stage.poll((state) => state.position >= position - 0.1 && state.position < position + SLACK_S).toBe(true);
}

async function expectPause(stage: Stage): Promise<void> {
  await stage.change({ playRate: 0 });
  await stage.poll(({ paused, playRate }) => [paused, playRate]).toEqual([true, 0]);
  await stage.change({ playRate: 1 });
  await stage.expectPlaying();
}

async function playToTheEnd(stage: Stage): Promise<void> {
  const position = (await stage.read()).endPosition - 1;
  await stage.change({ position });
  expect((await stage.read()).streamTime, 'by the seek, not by playing on').toBeGreaterThan(position - 0.1);
  await stage.poll(({ events }) => events).toContain('endOfContent');
}

test('a trailer, a preview and a reel pause, seek, change language and end without a bookmark', async ({
  stage,
  operator,
}) => {
  for (const [sample, contentType, lengthS] of [
    ['trailer', 'VOD', 12],
    ['preview', 'VOD', 12],
    ['reel', 'REEL', 24],
  ] as const) {
    await stage.play(sample);
    expect(await stage.read(), sample).toMatchObject({ contentType, endPosition: expect.closeTo(lengthS, 0) });
    await expectPause(stage);
    await stage.changeToHebrew();
    await playToTheEnd(stage);
    await stage.stop();
  }
  expect(await operator.control.fetchRequests({ service: 'all', endpoint: 'setBookmark' })).toEqual([]);
});

test('subtitles that are first chosen when the whole clip is loaded appear', async ({ stage }) => {
  await stage.play('trailer');
  await stage.poll(({ loadedS, endPosition }) => loadedS > endPosition - 0.1).toBe(true);
  await stage.changeToHebrew();
});

for (const [sample, contentType] of [
  ['catchUp', 'TSTV'],
  ['recording', 'NPVR'],
] as const) {
  test(`${sample} seeks, pauses, comes back at its bookmark, changes language and ends`, async ({ stage, page }) => {
    const mediaId = await stage.play(sample);
    expect(await stage.read()).toMatchObject({ contentType, mediaId });
    await expectAt(stage, 0);
    await stage.change({ position: 200 });
    await expectAt(stage, 200);
    expect((await stage.read()).reports).toMatchObject({
      buffering: { url: expect.stringContaining('.m') },
      parametersChanged: { position: expect.closeTo(200, 0) },
      positionChanged: { bufferedPosition: expect.any(Number) },
      videoResolutionsChanged: {
        videoResolutionList: {
          videoResolutions: expect.arrayContaining([{ width: 640, height: 360 }]),
          currentResolution: expect.any(Number),
        },
      },
    });
    await expectPause(stage);
    await stage.change({ skip: -100 });
    await stage.poll(({ position }) => position).toBeLessThan(150);
    const { position } = await stage.read();
    await stage.stop();
    const fetchBookmark = () => page.evaluate((name) => window.stage.fetchBookmark(name), sample);
    await expect.poll(async () => Math.abs(((await fetchBookmark()) ?? 0) - position)).toBeLessThan(SLACK_S);

    await stage.play(sample);
    await expectAt(stage, position - 1);
    await stage.changeToHebrew();
    await playToTheEnd(stage);
  });
}

test('protected catch-up starts over what is on, runs on into the next programme, and a seek leads back', async ({
  stage,
}) => {
  await stage.play('protectedStartOver');
  await expectAt(stage, 0);
  const first = await stage.play('protectedCatchUp');
  const { duration } = await stage.read();
  await stage.change({ position: duration - 1 });
  await stage.poll(({ mediaId }) => mediaId).not.toBe(first);
  await stage.change({ playRate: 0 });
  const { position, streamTime } = await stage.read();
  expect(Math.abs(streamTime - duration - position)).toBeLessThan(2);

  await stage.change({ position: -60 });
  await stage.poll(({ mediaId }) => mediaId).toBe(first);
  await expectAt(stage, duration - 60);
});

test('a child who tunes in just after a locked programme sees no picture of it, and then the next one', async ({
  stage,
  page,
}) => {
  const endS = await page.evaluate(() => window.stage.lockUntilNow());
  await stage.play('liveInHls');
  const seenAtS = await page.evaluate(() => window.stage.seenAtS);
  expect(seenAtS).not.toEqual([]);
  expect(Math.min(...seenAtS)).toBeGreaterThanOrEqual(endS);
});

for (const format of ['Hls', 'Dash'] as const) {
  test(`a channel in ${format} starts over, pauses, goes back, returns to the edge and changes language`, async ({
    stage,
  }) => {
    await stage.play(`startOverIn${format}`);
    await expectAt(stage, 0);
    const { endPosition } = await stage.read();
    await stage.change({ position: endPosition });
    await expectAt(stage, endPosition);
    await stage.expectPlaying();
    await stage.poll((state) => state.endPosition).toBeGreaterThan(endPosition);

    await stage.play(`liveIn${format}`);
    await stage.poll(({ allowPause }) => allowPause).toBe(true);
    const live = await stage.read();
    expect(live.contentType).toBe('LIVE');
    expect(Math.abs(live.position - Date.now() / 1000)).toBeLessThan(30);

    await expectPause(stage);
    expect(await stage.read()).toMatchObject({ contentType: 'NPLTV', allowSkipForward: true });
    await stage.change({ position: live.position - 120 });
    await expectAt(stage, live.position - 120);
    await stage.expectPlaying();

    await stage.change({ position: (await stage.read()).endPosition });
    await stage.poll(({ contentType, position }) => contentType === 'LIVE' && position >= live.position).toBe(true);
    await stage.expectPlaying();
    await stage.changeToHebrew();
  });
}

// With a further segment listed the library fetches at the place that was left; without one, nothing ever again.
for (const [playlist, missingSegments] of [
  ['a playlist', 0],
  ['a lagging playlist', 6],
] as const) {
  test(`a seek arrives also if ${playlist} of another quality comes while the buffer is emptied`, async ({
    stage,
    page,
  }) => {
    const seek = createDelegatedPromise<void>();
    await page.route(
      BETTER_PLAYLIST,
      async (route) => {
        await seek.promise;
        const response = await route.fetch();
        const entries = (await response.text()).split(/(?=#EXTINF)/);
        await route.fulfill({ response, body: entries.slice(0, entries.length - missingSegments).join('') });
      },
      { times: 1 },
    );
    await pretendFastLine(page);
    const changeOfQuality = page.waitForRequest(BETTER_PLAYLIST, { timeout: 60_000 });
    await stage.play('liveInHls');
    await changeOfQuality;
    // As slow as a busy television.
    await page.evaluate(() => {
      const { remove } = SourceBuffer.prototype;
      SourceBuffer.prototype.remove = function (...range) {
        setTimeout(() => remove.apply(this, range), 2000);
        setTimeout(() => Object.assign(SourceBuffer.prototype, { remove }), 500);
      };
    });
    const position = (await stage.read()).position - 120;
    await stage.change({ position });
    seek.delegate.resolve();
    await stage.expectPlaying();
    await expectAt(stage, position);
  });
}

test('a language that is chosen while a better picture is on its way stays', async ({ stage, page }) => {
  const choice = createDelegatedPromise<void>();
  // Away from the channels, which the home screen would read ahead.
  await page.keyboard.press('ArrowDown');
  await page.route(BETTER_PLAYLIST, (route) => choice.promise.then(() => route.continue()));
  await pretendFastLine(page);
  const changeOfQuality = page.waitForRequest(BETTER_PLAYLIST, { timeout: 60_000 });
  await stage.play('liveInHls');
  await changeOfQuality;
  await page.evaluate(() => window.stage.chooseLanguage('he'));
  const sounds = watchSounds(page);
  choice.delegate.resolve();
  await expect.poll(() => sounds.length).toBeGreaterThan(4);
  expect(sounds).not.toContain('en');
});

test('a free channel, a live event and a replay play, and so does the fallback of a dead address', async ({
  stage,
}) => {
  for (const sample of ['freeChannel', 'liveEvent', 'replay', 'channelWithDeadAddress'] as const) {
    await test.step(sample, () => stage.play(sample));
  }
});

test('winding forward stops at the mid-roll, which then plays', async ({ stage, page }) => {
  await stage.play('filmWithAds');
  await stage.poll(({ allowFastForward }) => allowFastForward).toBe(true);
  await page.evaluate(() => window.stage.windForward());
  await stage
    .poll(({ adBreak, playRate, paused }) => [adBreak?.currentAdIndex, playRate, paused])
    .toEqual([0, 1, false]);
  expect((await stage.read()).streamTime).toBeGreaterThanOrEqual(28);
  await stage.expectPlaying();
});
