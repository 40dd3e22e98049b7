import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect } from './journey';
import { FILM, FILM_WITH_ADS, PROTECTED_FILM, SERIES, test } from './playback/screen';
import { pretendFastLine, watchSounds } from './playback/Watcher';

test('a film pauses, seeks, comes back at its bookmark and closes at its end', { tag: ['@phone', '@both'] }, async ({
  viewer,
  watcher,
  page,
  operator,
}) => {
  await viewer.arriveAtHome();
  await watcher.open(FILM);
  await watcher.expectPlaying();
  await expect(page.getByTestId('player_title')).toHaveText('One Minute of Quiet');
  await expect(page.getByTestId('player_duration')).toHaveText('1:00');

  await watcher.togglePause();
  await expect(page.getByTestId('button_play_pause')).toHaveAccessibleName('Play');
  await expect(watcher.video).toHaveJSProperty('paused', true);
  const pausedAt = await watcher.getStreamTime();
  await watcher.skip(3);
  await watcher.skip(-1);
  await expect.poll(async () => Math.abs((await watcher.getStreamTime()) - pausedAt - 20)).toBeLessThan(1.5);
  const bookmark = await watcher.getPosition();

  await watcher.leave();
  await watcher.open(FILM);
  await watcher.expectPlaying();
  expect(await watcher.getStreamTime()).toBeGreaterThanOrEqual(bookmark);
  expect(await watcher.getStreamTime()).toBeLessThan(bookmark + 10);

  await watcher.seekTo(0.98);
  await watcher.expectGone();
  await watcher.open(FILM);
  await watcher.expectPlaying();
  expect(await watcher.getStreamTime(), 'what was watched to its end begins anew').toBeLessThan(10);

  const countBookmarks = async () =>
    (await operator.control.fetchRequests()).filter(({ endpoint = '' }) => /setBookmark|SetPersonal/.test(endpoint))
      .length;
  const before = await countBookmarks();
  await page.goto('about:blank');
  await expect.poll(countBookmarks, 'a page that closes keeps the place').toBeGreaterThan(before);
});

test('a protected film plays with a licence, changes language, and shows where a drag would lead', async ({
  viewer,
  watcher,
  page,
  operator,
}) => {
  const sounds = watchSounds(page);
  await viewer.arriveAtHome();
  await watcher.open(PROTECTED_FILM);
  await watcher.expectPlaying();
  const licences = await operator.control.fetchRequests({ service: 'licences' });
  expect(new Set(licences.map(({ status }) => status))).toEqual(new Set([200]));

  expect(sounds.at(-1)).toBe('en');
  await watcher.use('button_subtitle');
  await page.getByTestId('audio_he').click();
  await viewer.goBack();
  await expect.poll(() => sounds.at(-1)).toBe('he');
  await watcher.expectPlaying();

  await page.keyboard.press('ArrowUp');
  await watcher.bar.hover();
  await page.mouse.down();
  await expect(page.getByTestId('seek_time')).toHaveText(/^0:(29|30)$/);
  await expect(page.getByTestId('seek_thumbnail').locator('img')).not.toHaveJSProperty('naturalWidth', 0);
  await page.mouse.up();
  await expect.poll(() => watcher.getStreamTime()).toBeGreaterThan(29);
  await watcher.expectPlaying();

  await watcher.seekTo(0.98);
  await watcher.expectGone();
});

test('with a finger or a mouse a film speaks Hebrew, shows where a drag leads, and plays on when the device is turned', {
  tag: ['@only-phone', '@tablet', '@desktop'],
}, async ({ viewer, watcher, page, operator }) => {
  const sounds = watchSounds(page);
  const fetchTickets = () => operator.control.fetchRequests({ service: 'playback', endpoint: 'createPlaybackSession' });
  await viewer.arriveAtHome();
  await watcher.choose(FILM);
  await expect(watcher.details.getByTestId('button_watch')).toBeVisible();
  // The home screen may have played a preview.
  const ticketsBefore = await fetchTickets();
  await watcher.open(FILM);
  await watcher.expectPlaying();

  await watcher.use('button_subtitle');
  await page.getByTestId('audio_he').click();
  await page.getByTestId('subtitle_en').click();
  await viewer.goBack();
  await expect.poll(() => sounds.at(-1)).toBe('he');
  await expect.poll(() => watcher.getSubtitles()).not.toBe('');

  await watcher.dragTo(0.5, async () => {
    await expect(page.getByTestId('seek_time')).toHaveText(/^0:(29|30)$/);
    await expect(page.getByTestId('seek_thumbnail').locator('img')).not.toHaveJSProperty('naturalWidth', 0);
  });
  await expect.poll(() => watcher.getStreamTime()).toBeGreaterThan(29);

  const { width = 0, height = 0 } = page.viewportSize() ?? {};
  await page.setViewportSize({ width: height, height: width });
  await expect.poll(async () => (await watcher.video.boundingBox())?.width).toBeCloseTo(height);
  await watcher.expectPlaying();
  expect(await watcher.getStreamTime()).toBeGreaterThan(29);
  expect(await fetchTickets()).toHaveLength(ticketsBefore.length + 1);

  const hideByTap = async () => {
    await page.touchscreen.tap(height / 4, width / 4);
    await expect(watcher.bar).toBeHidden({ timeout: 1000 });
  };
  if (viewer.usesTouch) await expect(hideByTap).toPass({ timeout: 10_000 });
  await watcher.leave();
  await watcher.open(FILM);
  await watcher.expectPlaying();
  expect(await watcher.getStreamTime(), 'at its bookmark').toBeGreaterThan(29);
});

test('an episode pauses, has thumbnails and comes back at its bookmark', async ({ viewer, watcher, page }) => {
  await viewer.arriveAtHome();
  await watcher.open(SERIES);
  await watcher.expectPlaying();
  await watcher.togglePause();
  await expect(watcher.video).toHaveJSProperty('paused', true);

  // From its middle on, so short an episode counts as watched, and its name gives way to the offer of the next one.
  const { width = 0, height = 0 } = (await watcher.bar.boundingBox()) ?? {};
  await watcher.bar.hover({ position: { x: 0.3 * width, y: height / 2 } });
  await page.mouse.down();
  await expect(page.getByTestId('seek_thumbnail').locator('img')).not.toHaveJSProperty('naturalWidth', 0);
  await page.mouse.up();
  await expect.poll(() => watcher.getStreamTime()).toBeCloseTo(18, 0);

  await watcher.leave();
  await watcher.open(SERIES);
  await watcher.expectPlaying();
  await expect(page.getByTestId('player_details')).toContainText('Morning');
  expect(await watcher.getStreamTime()).toBeGreaterThan(17);
});

test('the picture rises to the operator’s limit, and sinks while the device drops frames', async ({
  viewer,
  watcher,
  page,
  operator,
}) => {
  const LimitPlaybackQuality = { enabled: true, platformMapping: [{ platform: 'stbbrowser', maxResolution: 720 }] };
  operator.deployOverride.Playback = { LimitPlaybackQuality };
  const heights: string[] = [];
  page.on('request', (request) => heights.push(...(/video-(\d+)p\/\d/.exec(request.url())?.slice(1) ?? [])));
  const dropFrames = (share: number) =>
    page.evaluate((dropped) => {
      HTMLVideoElement.prototype.getVideoPlaybackQuality = () => {
        const frames = performance.now();
        return {
          creationTime: 0,
          corruptedVideoFrames: 0,
          totalVideoFrames: frames,
          droppedVideoFrames: dropped * frames,
        };
      };
    }, share);

  await viewer.arriveAtHome();
  await pretendFastLine(page);
  await dropFrames(0);
  await watcher.open(FILM);
  await expect(watcher.video).toHaveJSProperty('videoHeight', 720, { timeout: 40_000 });
  await dropFrames(0.5);
  await expect(watcher.video).toHaveJSProperty('videoHeight', 360, { timeout: 40_000 });
  expect(heights).not.toContain('1080');
});

test('the languages chosen in one episode hold in the next', async ({ viewer, watcher, page }) => {
  const sounds = watchSounds(page);
  const expectHebrew = async () => {
    await expect.poll(() => sounds.at(-1)).toBe('he');
    await expect.poll(() => watcher.getSubtitles()).toMatch(/[א-ת]/);
    await watcher.expectPlaying();
  };

  await viewer.arriveAtHome();
  await watcher.open(SERIES);
  await watcher.expectPlaying();
  await expect(page.getByTestId('player_details')).toContainText('Morning');
  expect([sounds.at(-1), await watcher.getSubtitles()]).toEqual(['en', '']);

  await watcher.use('button_subtitle');
  await viewer.moveTo('audio_he', 'ArrowRight');
  await viewer.press(page.getByTestId('audio_he'));
  await viewer.moveFocus('ArrowDown');
  await viewer.moveTo('subtitle_he', 'ArrowRight');
  await viewer.press(page.getByTestId('subtitle_he'));
  await viewer.goBack();
  await expectHebrew();

  await watcher.seekTo(0.95);
  sounds.length = 0;
  await expect(page.getByTestId('player_details')).toContainText('Noon');
  await expectHebrew();
  expect(sounds, 'it begins in that language').not.toContain('en');

  await watcher.use('button_subtitle');
  await page.getByTestId('subtitle_nosubtitles').click();
  await expect.poll(() => watcher.getSubtitles()).toBe('');
});

test.describe('advertisements', () => {
  test.use({ collectsReports: true });

  test('can’t be skipped, and don’t count in positions or bookmarks', async ({ viewer, watcher, page }) => {
    const notice = page.getByTestId('ad_notice');
    const askedForAds = page.waitForRequest((request) => 'x-client-params' in request.headers());
    await viewer.arriveAtHome();
    await watcher.open(FILM_WITH_ADS);
    const told = Buffer.from((await askedForAds).headers()['x-client-params'] ?? '', 'base64').toString();
    expect(JSON.parse(told).content_location, 'by the row on the home screen').toBe('new-films_movies');
    await expect(notice).toHaveText('Advertisement 1 of 2');
    await watcher.seekTo(0.9);
    await watcher.skip(3);
    await page.keyboard.press('MediaPlayPause');
    await expect(notice).toHaveText('Advertisement 2 of 2');
    await expect(notice).toHaveCount(0);
    await expect(page.getByTestId('player_duration')).toHaveText('1:00');
    expect(await watcher.getPosition()).toBeLessThan(8);

    await watcher.seekTo(0.75);
    await expect(notice).toHaveText('Advertisement 1 of 2');
    expect(await watcher.getStreamTime(), 'the seek ends at the mid-roll').toBeLessThan(36);
    await expect(notice).toHaveCount(0);

    await watcher.togglePause();
    await watcher.seekTo(0.675);
    await expect.poll(() => watcher.getStreamTime()).toBeCloseTo(40.5 + 16, 0);
    await expect(page.getByTestId('player_position')).toHaveText('0:40');

    await watcher.leave();
    await watcher.open(FILM_WITH_ADS);
    await watcher.expectPlaying();
    expect(await watcher.getStreamTime()).toBeGreaterThanOrEqual(40 + 16);
    await expect.poll(() => watcher.getPosition()).toBeGreaterThanOrEqual(40);
    await expect(notice).toHaveCount(0);
    await watcher.seekTo(0.98);
    await watcher.expectGone();
  });
});

test('in Hebrew the player speaks Hebrew, and time still runs to the right', { tag: '@phone' }, async ({
  viewer,
  watcher,
  page,
}) => {
  await viewer.arriveAtHome(DEMO_ACCOUNTS.noa);
  await watcher.open({ row: 'סרטים חדשים', testId: 'tile_דקה_של_שקט' });
  await watcher.expectPlaying();
  await watcher.skip(2);
  await expect.poll(() => watcher.getStreamTime(), { timeout: 10_000 }).toBeGreaterThan(20);
  await watcher.seekTo(0.1);
  await expect.poll(() => watcher.getStreamTime()).toBeLessThan(15);
  await watcher.use('button_subtitle');
  await expect(page.getByTestId('language_popup')).toContainText('כתוביות');
});

test('on a desktop keys, Tab and a click steer a film, and the cursor goes with the controls', {
  tag: '@only-desktop',
}, async ({ viewer, watcher, page }) => {
  const playPause = page.getByTestId('button_play_pause');
  const surface = page.getByTestId('player_surface');
  await viewer.arriveAtHome();
  await watcher.open(FILM);
  await watcher.expectPlaying();
  await page.keyboard.press('MediaPlayPause');
  await expect(playPause).toHaveAccessibleName('Play');
  await expect(watcher.video).toHaveJSProperty('paused', true);
  // As the browser does for a headset, or during a call.
  await watcher.video.evaluate((video: HTMLVideoElement) => video.play());
  await expect(playPause).toHaveAccessibleName('Pause');
  await watcher.video.evaluate((video: HTMLVideoElement) => video.pause());
  await expect(playPause).toHaveAccessibleName('Play');

  const tabTo = (testId: string) =>
    expect(async () => {
      await page.keyboard.press('Tab');
      await expect(page.getByTestId(testId).and(viewer.focused)).toBeVisible({ timeout: 300 });
    }).toPass();
  for (const [testId, name, value] of [
    ['button_volume', 'muted', true],
    ['button_play_pause', 'paused', false],
  ] as const) {
    await tabTo(testId);
    await page.keyboard.press('Enter');
    await expect(watcher.video).toHaveJSProperty(name, value);
  }
  await page.keyboard.press('Space');
  await expect(watcher.video).toHaveJSProperty('paused', true);
  await page.keyboard.press('Space');
  await expect(watcher.video).toHaveJSProperty('paused', false);
  await expect(surface).toHaveCSS('cursor', 'none');

  await tabTo('button_back');
  await expect(viewer.focused).toHaveCount(1);
  await page.keyboard.press('Enter');
  await watcher.expectGone();
});

test('the operator’s page over a film pauses it, and leaves the viewer a way to the controls', {
  tag: '@only-desktop',
}, async ({ viewer, watcher, page, operator }) => {
  const NativeAdURL = `${operator.url}/quiz`;
  operator.deployOverride.Advertising = { PlaybackAds: { SourceDistributions: { NativeAdURL } } };
  const quiz = page.frameLocator('iframe[title=overlay]');
  await viewer.arriveAtHome();
  await watcher.open(FILM);
  await watcher.expectPlaying();
  await quiz.getByText('Let me think').click();
  await expect(watcher.video).toHaveJSProperty('paused', true);
  await quiz.getByText('Go on').click();
  await expect(watcher.video).toHaveJSProperty('paused', false);
  await page.getByTestId('button_show_controls').click();
  await page.keyboard.press('Space');
  await expect(watcher.video).toHaveJSProperty('paused', true);
  await quiz.getByText('Close').click();
  await expect(quiz.getByText('Close')).not.toBeInViewport();
});
