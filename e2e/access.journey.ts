import type { Page } from '@playwright/test';
import axe from 'axe-core';
import { expect, test } from './journey';

test.use({ paymentMethods: ['stripe'] });

/** What keeps somebody from using what is in sight, as far as a tool can tell. */
async function findFaults(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  const { violations } = await page.evaluate(() =>
    (window as unknown as { axe: typeof axe }).axe.run({ resultTypes: ['violations'] }),
  );
  return violations.flatMap(({ id, nodes }) => nodes.map(({ target, html }) => `${id}: ${target} ${html}`));
}

test('everybody can use the main screens', { tag: '@everywhere' }, async ({ viewer, page }) => {
  // What is still fading in is too pale for a moment.
  const expectUsable = (name: string) => expect.soft.poll(() => findFaults(page), { message: name }).toEqual([]);
  const open = (link: string) => page.evaluate((hash) => location.assign(hash), link);

  await viewer.open();
  await viewer.expectSignInForm();
  await expectUsable('sign-in');
  await viewer.signIn();
  await viewer.expectHome();
  await expectUsable('home');

  await open('#asset?id=film-to-rent&type=Title');
  await expect(page.getByTestId('button_rent')).toBeVisible();
  await expectUsable('film');
  await viewer.press(page.getByTestId('button_rent'));
  await expect(page.getByTestId('provider_fields')).toBeVisible();
  await expectUsable('purchase');
  await viewer.goBack();
  await viewer.goBack();

  for (const [entry, screen, way] of [
    ['films_and_series', 'vod', 'ArrowRight'],
    ['search', 'search', 'ArrowRight'],
    ['settings', 'settings', 'ArrowRight'],
    ['guide', 'epg', 'ArrowLeft'],
    ['live_tv', 'zapper', 'ArrowLeft'],
  ] as const) {
    await viewer.chooseInMenu(entry, way);
    await expect(page.getByTestId(`screen_${screen}`)).toBeInViewport();
    await expectUsable(entry);
    // There, Back leads to its buttons before it leads to the menu.
    if (entry === 'guide' && !viewer.usesTouch) await viewer.goBack();
  }
  await viewer.expectPlaying();
  if (viewer.usesTouch) await page.getByTestId('player_surface').tap();
  else await page.keyboard.press('Enter');
  await expect(page.getByTestId('button_play_pause')).toBeVisible();
  await expectUsable('controls');
});
