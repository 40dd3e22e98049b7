import { expect, test } from './journey';

test.use({ hasHeroBannerAtHome: true });

test('a hero banner plays a preview, gives way to the channel that the viewer chooses, and plays again', {
  tag: '@phone',
}, async ({ viewer, page }) => {
  await viewer.open();
  await viewer.signIn();
  const banner = page.getByTestId('promotional_banner');
  const preview = banner.locator('video');
  await expect(preview).toBeVisible({ timeout: 20_000 });
  await expect.poll(() => preview.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0);

  const channel = banner.getByTestId('hero_tile').nth(2);
  if (viewer.usesTouch) {
    await expect(preview).toHaveJSProperty('muted', true);
    await banner.getByRole('button', { name: 'Turn the sound on' }).tap();
    await expect(preview).toHaveJSProperty('muted', false);
    await channel.tap();
    await expect(channel).toHaveAttribute('data-selected', 'true');
  } else {
    await page.keyboard.press('ArrowRight');
    await page.keyboard.press('ArrowRight');
  }
  await viewer.press(channel);
  await viewer.expectPlaying();

  await viewer.goBack();
  await expect(preview).toBeVisible({ timeout: 20_000 });
  await expect(page.locator('video')).toHaveCount(1);
});
