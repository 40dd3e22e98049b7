import { expect, test } from './journey';

test.use({ backOffice: 'Pellagon', collectsReports: true });

test('at the other maker a film plays from its page, and goes on from there after Back', async ({ viewer, page }) => {
  await viewer.arriveAtHome();
  await viewer.moveFocus('ArrowDown');
  // Of a row that is on its way there is nothing to open yet.
  await expect(viewer.focused.and(viewer.tiles)).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('screen_media_details')).toBeVisible();
  await expect(viewer.focused).toHaveText('Play');
  await page.keyboard.press('Enter');
  const video = page.locator('video:visible');
  await expect.poll(() => video.evaluate(({ currentTime }: HTMLVideoElement) => currentTime)).toBeGreaterThan(3);
  await viewer.goBack();
  await expect(viewer.focused).toHaveText('Resume');
  await viewer.goBack();
  await viewer.expectHome();
});
