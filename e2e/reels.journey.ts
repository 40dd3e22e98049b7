import { expect, test } from './journey';

test('reels are swiped through, and take the place of a television that floats', { tag: '@only-phone' }, async ({
  viewer,
  page,
}) => {
  await viewer.arriveAtHome();
  await viewer.chooseInMenu('live_tv');
  await viewer.expectPlaying();
  await page.getByTestId('player_stage').tap({ position: { x: 12, y: 100 } });
  await page.getByTestId('button_collapse').tap();
  await expect(page.getByTestId('floater')).toBeInViewport();

  await viewer.chooseInMenu('reels');
  const video = page.getByTestId('reel_player_view').locator('video');
  const playedS = () => video.evaluate((element: HTMLVideoElement) => (element.paused ? 0 : element.currentTime));
  await expect.poll(playedS).toBeGreaterThan(0);
  await expect(page.getByTestId('floater')).toHaveCount(0);

  const reels = page.getByTestId('reels');
  for (const number of [1, 2]) {
    // By more than half of the page's height.
    await viewer.drag({ x: 200, y: 800 }, { y: -600 });
    await expect(reels).toHaveJSProperty('scrollTop', number * 844);
  }
  await expect(video).toBeInViewport();
  await expect.poll(playedS).toBeGreaterThan(0);
  await page.getByTestId('reel_surface').tap();
  await expect(page.getByTestId('reel_details')).toContainText('First look: ');
  await expect.poll(playedS).toBe(0);

  await page.setViewportSize({ width: 844, height: 390 });
  await expect(reels).toHaveJSProperty('scrollTop', 2 * 390);
  await expect(video).toBeInViewport({ ratio: 1 });
  await page.goBack();
  await viewer.expectHome();
  await expect(video).toBeHidden();
});
