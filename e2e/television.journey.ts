import type { Locator, Page } from '@playwright/test';
import { expect, test } from './journey';

const turn = async (page: Page) => {
  const size = page.viewportSize();
  if (size) await page.setViewportSize({ width: size.height, height: size.width });
};

/** The same element that goes on: a video that was mounted anew, or has started again, has lost the mark. */
async function markVideo(page: Page): Promise<() => Promise<void>> {
  const video = page.getByTestId('player_stage').locator('video');
  const playedS = () => video.evaluate((element: HTMLVideoElement) => element.currentTime);
  await video.evaluate((element: HTMLVideoElement) => {
    element.dataset.state = 'uninterrupted';
    for (const event of ['emptied', 'pause']) {
      element.addEventListener(event, () => {
        element.dataset.state = event;
      });
    }
  });
  return async () => {
    await expect(video).toHaveAttribute('data-state', 'uninterrupted');
    const before = await playedS();
    await expect.poll(playedS).toBeGreaterThan(before);
  };
}

/** As a hasty viewer does, near the lower left corner: the list of channels comes to lie there. */
async function tapTwice(page: Page, element: Locator): Promise<void> {
  await element.tap({ trial: true });
  const { x = 0, y = 0, height = 0 } = (await element.boundingBox()) ?? {};
  for (const pauseMs of [150, 0]) {
    await page.touchscreen.tap(x + 50, y + height - 20);
    await page.waitForTimeout(pauseMs);
  }
}

/** Shows the controls by a tap beside all of them, or has them stay by one on the title: they may be about to hide. */
async function pressControl(page: Page, name: string): Promise<void> {
  const button = page.getByTestId(name);
  await expect(async () => {
    if (await button.isVisible()) await page.getByTestId('player_title').tap({ timeout: 1000 });
    else await page.getByTestId('player_stage').tap({ position: { x: 12, y: 100 } });
    await expect(button).toBeVisible({ timeout: 1000 });
  }).toPass();
  await button.tap();
}

test('television goes on while a phone is turned, and floats over other screens until it is swiped away', {
  tag: '@only-phone',
}, async ({ viewer, page, operator }) => {
  await viewer.arriveAtHome();
  await viewer.chooseInMenu('live_tv');
  await viewer.expectPlaying();
  const expectUninterrupted = await markVideo(page);
  const stage = page.getByTestId('player_stage');
  const menu = page.getByTestId('menubar');

  await expect(stage).toHaveJSProperty('offsetWidth', 390);
  await turn(page);
  await expect(stage).toHaveJSProperty('offsetHeight', 390);
  await expect(menu).toBeHidden();
  await turn(page);
  await expect(menu).toBeVisible();

  // This browser's window can't be turned, so the page is.
  await pressControl(page, 'button_fullscreen');
  await expect(stage).toHaveJSProperty('offsetWidth', 844);
  await page.goBack();
  await expect(stage).toHaveJSProperty('offsetWidth', 390);
  await expect(page.getByTestId('screen_zapper')).toBeVisible();

  await pressControl(page, 'button_collapse');
  await viewer.expectHome();
  const floater = page.getByTestId('floater');
  // What floats, too, stands clear of it, and what stands last scrolls there.
  await viewer.chooseInMenu('guide');
  await page.getByTestId('screen_epg').getByTestId('epg_filter_button').tap({ trial: true });
  await viewer.chooseInMenu('settings');
  await expect(floater).toBeInViewport();
  await page.getByTestId('button_logout').tap({ trial: true });
  await tapTwice(page, floater);
  await expect(page.getByTestId('screen_zapper')).toBeVisible();
  await expect(floater).toHaveCount(0);
  await expectUninterrupted();

  const name = page.getByTestId('zap_label');
  await viewer.swipe(stage, { y: -100 });
  await expect(name).toHaveText(/^2 /);
  await viewer.expectPlaying();
  await viewer.swipe(stage, { y: 100 });
  await expect(name).toHaveText(/^1 /);

  await pressControl(page, 'button_collapse');
  await viewer.swipe(floater, { x: 150 });
  await expect(stage).toBeHidden();
  await viewer.expectHome();
  await expect
    .poll(async () => {
      const requests = await operator.control.fetchRequests({ service: 'all', endpoint: 'deletePlaybackSession' });
      return requests.length;
    })
    .toBeGreaterThan(0);
});

test('a tablet has the channels and programmes one swipe away, beside the picture', { tag: '@only-tablet' }, async ({
  viewer,
  page,
}) => {
  await viewer.arriveAtHome();
  await viewer.chooseInMenu('live_tv');
  await viewer.expectPlaying();
  const stage = page.getByTestId('player_stage');
  const overPicture = page.getByTestId('zap_overlay');
  await stage.tap({ position: { x: 600, y: 100 } });
  await expect(overPicture).toContainText('1');
  // Whoever is back within seconds finds the list of channels there.
  await page.goBack();
  await viewer.expectHome();
  await tapTwice(page, viewer.getRow('Live channels').getByTestId('tile_corandel_one'));
  await viewer.expectPlaying();
  await expect(overPicture.locator('[data-selected]')).toHaveAttribute('data-testid', 'button_channel_corandel_one');

  const expectUninterrupted = await markVideo(page);
  const channels = page.getByTestId('tv_panel').getByTestId('channels_list_vertical');

  await viewer.swipe(stage, { x: 200 });
  await expect(channels).toBeInViewport();
  await expect(stage).toHaveJSProperty('offsetWidth', 1180 - 505);
  await page.goBack();
  await expect(channels).not.toBeInViewport();
  await expect(stage).toHaveJSProperty('offsetWidth', 1180);

  await viewer.swipe(stage, { x: 200 });
  await pressControl(page, 'button_collapse');
  await viewer.expectHome();
  await page.getByTestId('floater').tap();
  await expect(page.getByTestId('screen_zapper')).toBeVisible();
  await expectUninterrupted();

  await viewer.swipe(stage, { x: 200 });
  await expect(channels).toBeInViewport();
  // On a keyboard.
  await page.keyboard.press('5');
  await expect(channels.getByTestId('button_channel_arenza_sport')).toHaveAttribute('data-selected');
});
