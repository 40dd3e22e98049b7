import { FILM, test } from './playback/screen';

test.use({ collectsReports: true });

test('what is reported of a film is what was watched of it', { tag: ['@phone'] }, async ({ viewer, watcher, page }) => {
  await viewer.arriveAtHome();
  await watcher.open(FILM);
  await watcher.expectPlaying();
  await watcher.togglePause();
  // Longer than a report may be wrong.
  await page.waitForTimeout(2500);
  await watcher.togglePause();
  await watcher.skip(3);
  await watcher.expectPlaying();
  await watcher.skip(-1);
  await watcher.expectPlaying();
  await page.waitForTimeout(2500);
  await watcher.leave();
  await viewer.expectHome();

  // The page is closed on this one, which the next start reports.
  await watcher.open(FILM);
  await watcher.expectPlaying();
  await page.waitForTimeout(2500);
});

test('of channels too, one after the other, and with a pause', async ({ viewer, page }) => {
  await viewer.arriveAtHome();
  await viewer.press(viewer.focused);
  await viewer.expectPlaying();
  await page.waitForTimeout(3000);
  await page.keyboard.press('ArrowUp');
  await viewer.expectPlaying();
  await page.waitForTimeout(3000);
  await page.keyboard.press('MediaPlayPause');
  await page.waitForTimeout(3000);
  await page.keyboard.press('MediaPlayPause');
  await viewer.expectPlaying();
  await page.waitForTimeout(3000);
});
