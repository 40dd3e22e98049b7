import { expect, test } from './journey';

test.use({ hasHeroBannerAtHome: true });

test('a hero banner plays a preview, gives way to the channel that the viewer chooses, and plays again', {
  tag: '@everywhere',
}, async ({ viewer, page, device }) => {
  await viewer.open();
  await viewer.signIn();
  const banner = page.getByTestId('promotional_banner');
  const preview = banner.locator('video:visible');
  await expect(preview).toBeVisible({ timeout: 20_000 });
  await expect.poll(() => preview.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0);

  const channel = banner.getByTestId('hero_tile').nth(2);
  if (viewer.usesTouch) {
    await expect(preview).toHaveJSProperty('muted', true);
    await banner.getByRole('button', { name: 'Turn the sound on' }).tap();
    await expect(preview).toHaveJSProperty('muted', false);
  } else {
    await page.keyboard.press('ArrowRight');
    await page.keyboard.press('ArrowRight');
  }
  if (device !== 'tv') {
    // Nobody rests on a tile before a tap or a click, so the first press only shows the item.
    const told = await banner.innerText();
    await viewer.press(channel);
    await expect(channel).toHaveAttribute('data-selected', 'true');
    await expect(banner).not.toHaveText(told, { useInnerText: true });
  }
  await viewer.press(channel);
  await viewer.expectPlaying();

  await viewer.goBack();
  await expect(preview).toBeVisible({ timeout: 20_000 });
  // A desktop browser has a second one, in which the next channel gets ready.
  await expect(page.locator(device === 'desktop' ? 'video:visible' : 'video')).toHaveCount(1);
});

test('in a browser a tile has the player as soon as the banner is out of sight', { tag: '@only-desktop' }, async ({
  viewer,
  page,
}) => {
  await page.route('**/zvfd-deploy-override.json', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), Playback: { EnableTilePlayback: true } } });
  });
  await viewer.open();
  await viewer.signIn();
  await expect(page.getByTestId('promotional_banner').locator('video:visible')).toBeVisible({ timeout: 20_000 });
  await page.keyboard.press('ArrowDown');
  await expect(page.locator('.tile-preview video:visible')).toBeVisible();
});
