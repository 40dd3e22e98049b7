import { expect } from './journey';
import { PROTECTED_FILM, test } from './playback/screen';

const inBrowsers = { tag: ['@only-phone', '@tablet', '@desktop'] };

test(
  "the browser's Back closes one thing at a time, and leaves the site from the home screen",
  inBrowsers,
  async ({ viewer, watcher, page }) => {
    const elsewhere = 'data:text/html,elsewhere';
    await page.goto(elsewhere);
    await viewer.arriveAtHome();

    if (viewer.usesTouch) {
      const rows = page.getByTestId('screen_home').locator('.swimlane-stack');
      await rows.evaluate((element) => element.scrollTo(0, 300));
      await page.getByTestId('button_live_tv').tap();
      await expect(page.getByTestId('screen_zapper')).toBeVisible();
      await page.goBack();
      await expect(page.getByTestId('screen_zapper')).toBeHidden();
      const getsTaps = (element: Element) =>
        element.contains(document.elementFromPoint(innerWidth / 2, innerHeight / 2));
      expect(await rows.evaluate(getsTaps)).toBe(true);
      await expect(rows).toHaveJSProperty('scrollTop', 300);
      await page.getByTestId('button_home').tap();
      await expect(rows).toHaveJSProperty('scrollTop', 0);
    }
    await viewer.expectHome();
    await viewer.chooseInMenu('settings');
    await expect(page.getByTestId('screen_settings')).toBeVisible();
    await page.goBack();
    await viewer.expectHome();

    await watcher.open(PROTECTED_FILM);
    await watcher.expectPlaying();
    await watcher.use('button_subtitle');
    await expect(page.getByTestId('language_popup')).toBeVisible();
    await page.goBack();
    await expect(page.getByTestId('language_popup')).toHaveCount(0);
    await expect(watcher.screen).toBeVisible();
    await page.goBack();
    await watcher.expectGone();
    await expect(watcher.details).toBeVisible();
    await page.goBack();
    await expect(page.getByTestId('screen_home')).toBeVisible();

    await page.goBack();
    await expect(page).toHaveURL(elsewhere);
  },
);
