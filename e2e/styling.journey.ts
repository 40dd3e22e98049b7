import type { Page } from '@playwright/test';
import { DEMO_ACCOUNTS } from '../operator/accounts';
import { TRANSLATIONS } from '../operator/cms/translations';
import { pictureSourceUrl } from '../operator/pictures/pictureSource';
import { accentColor } from '../packages/brand/brand';
import { parseColor } from '../src/ui/foundation/theme/color';
import { expect, test } from './journey';

/** The hour between two looks at the styling becomes a second. */
async function refreshStylingOften(page: Page): Promise<void> {
  await page.route('**/clientconfiguration/**', async (route) => {
    const response = await route.fetch();
    const sections = JSON.parse((await response.json()).configuration);
    const UI = { ...sections.UI, StylingRefreshInterval: 1 / 60 };
    await route.fulfill({ response, json: { configuration: JSON.stringify({ ...sections, UI }) } });
  });
}

test("the operator's look and wording and the viewer's language change without a reload", async ({
  viewer,
  page,
  operator,
}) => {
  let loads = 0;
  page.on('load', () => loads++);
  await refreshStylingOften(page);
  const login = page.getByTestId('screen_login');
  /** Of the brand's drawing, which has no other mark. */
  const artwork = login.locator('svg').first();
  const { red, green, blue } = parseColor(accentColor);
  const expectLanguage = async (language: 'en' | 'he') => {
    await expect(page.locator('html')).toHaveAttribute('lang', language);
    const [first, second] = await Promise.all([0, 1].map((index) => viewer.tiles.nth(index).boundingBox()));
    expect(Math.sign((second?.x ?? Number.NaN) - (first?.x ?? Number.NaN))).toBe(language === 'he' ? -1 : 1);
  };

  await viewer.open();
  await expect(login).toContainText(TRANSLATIONS.en['resetPassword.goToResetPassword']);
  await expect(artwork).toHaveCSS('color', `rgb(${red}, ${green}, ${blue})`);
  await operator.control.publishStyling({ base1: '#FF0000' });
  await expect(artwork).toHaveCSS('color', 'rgb(255, 0, 0)');

  await viewer.signIn(DEMO_ACCOUNTS.noa);
  await viewer.expectHome();
  await expectLanguage('he');

  // A sign-out replaces the services: the new ones must bring look and wording too.
  await viewer.signOut('ArrowLeft');
  await expect(login).toContainText(TRANSLATIONS.en['resetPassword.goToResetPassword']);
  await operator.control.publishStyling({ base1: '#00FF00' });
  await expect(artwork).toHaveCSS('color', 'rgb(0, 255, 0)');

  await viewer.signIn();
  await viewer.expectHome();
  await expectLanguage('en');
  expect(loads).toBe(1);
});

test('the operator’s loading picture covers the first page from the second start on', { tag: '@phone' }, async ({
  viewer,
  page,
  operator,
}) => {
  const url = pictureSourceUrl(operator.url, { kind: 'backdrop', seed: 'welcome', genre: 'drama' });
  await operator.control.publishStyling({ 'gradient3.start': '#00FF00' }, { 'loadingScreen.default': url });
  await viewer.open();
  await viewer.expectSignInForm();
  await expect.poll(() => page.evaluate(() => localStorage.getItem('loadingPicture'))).toBe(url);

  const scripts = '**/assets/*.js';
  await page.route(scripts, () => {});
  const opening = viewer.open().catch(() => {});
  await expect(page.locator('#splash-picture')).toBeInViewport({ ratio: 1 });
  await expect(page.locator('#splash-spinner')).toHaveCSS('color', 'rgb(0, 255, 0)');
  await page.unroute(scripts);

  await operator.control.publishStyling({});
  await viewer.open();
  await opening;
  await viewer.expectSignInForm();
  await expect.poll(() => page.evaluate(() => localStorage.getItem('loadingPicture'))).toBe('');
});
