import type { Page } from 'playwright-core';
import { expect, test } from './galleryJourney';

async function expectFocusAfter(page: Page, keys: readonly string[], text: string): Promise<void> {
  for (const key of keys) await page.keyboard.press(key);
  await expect(page.locator('[data-focused=true]')).toHaveText([text]);
}

test('two finite lists follow each other, right to left', async ({ gallery, page }) => {
  await gallery.open('FiniteList/Series', 'rtl');
  await expectFocusAfter(page, [], 'S1 E1');
  await expect(page.getByText('S2 E1')).toBeAttached();
  await expectFocusAfter(page, Array(4).fill('ArrowDown'), 'S2 E1');
  await expectFocusAfter(page, ['Enter', 'ArrowRight'], 'Season 2');
  expect(await gallery.readActions()).toEqual(['onPress(S2 E1)', 'across(S2 E1, 0)']);
  await expect(async () => {
    await page.keyboard.down('ArrowDown');
    expect(await page.locator('[data-focused=true]').textContent()).toBe('Season 12');
  }).toPass({ intervals: [50] });
  await page.keyboard.up('ArrowDown');
  await expectFocusAfter(page, ['Enter', 'ArrowLeft'], 'S12 E1');
  await expect(page.getByText('S12 E1')).toBeInViewport();
});

test('the pointer pages and presses a finite list', { tag: '@only-desktop' }, async ({ gallery, page }) => {
  await gallery.open('FiniteList/Carousel');
  await expectFocusAfter(page, [], 'Profile 3');
  await page.getByTestId('button_arrow_right').click();
  await expectFocusAfter(page, [], 'Profile 4');
  await page.getByText('Profile 5').click();
  expect(await gallery.readActions()).toEqual(['onPress(Profile 5)']);
});

test('the side menu yields to the content, and returns a second after the focus has left it', async ({
  gallery,
  page,
}) => {
  const readStates = async () => (await gallery.readActions()).map((call) => call.slice(6, -1)).join(' ');
  await page.clock.install();
  await gallery.open('WithSideMenu');
  await expectFocusAfter(page, [], 'Recorded');
  await expectFocusAfter(page, ['ArrowRight'], 'Title 1');
  await expect.poll(readStates).toBe('expanded collapsed');

  const stopTime = async () => page.clock.pauseAt((await page.evaluate(() => Date.now())) + 10_000);
  await stopTime();
  await expectFocusAfter(page, ['ArrowUp'], 'Top menu');
  await page.clock.runFor(900);
  await expectFocusAfter(page, ['ArrowDown'], 'Title 1');
  await page.clock.resume();
  await page.keyboard.press('Enter');
  await expect(page.getByText('A dialog')).toBeVisible();
  await page.clock.runFor(1500);
  await expectFocusAfter(page, ['Escape'], 'Title 1');
  await stopTime();
  await expectFocusAfter(page, ['ArrowUp'], 'Top menu');
  await page.clock.runFor(900);
  expect(await readStates()).toBe('expanded collapsed');
  await page.clock.runFor(100);
  await expect.poll(readStates).toBe('expanded collapsed expanded');
});

test('a tab opens by a tap, and its screen puts a button above the bar', { tag: '@phone' }, async ({
  gallery,
  page,
}) => {
  await gallery.open('BottomTabBar');
  await page.getByRole('tab', { name: 'Guide' }).click();
  await expect(page.getByRole('tab', { selected: true })).toHaveText('Guide');
  await page.getByText('Filter').click();
  expect(await gallery.readActions()).toEqual(['filter()']);
});

test('a paged list follows the focus, and a cell of a table presses its row', async ({ gallery, page }) => {
  await gallery.open('PagedList');
  await expectFocusAfter(page, [], 'Plan 0');
  await expectFocusAfter(page, Array(3).fill('ArrowRight'), 'Plan 3');
  await expect.poll(() => gallery.readActions()).toEqual(['first(1)', 'first(2)']);
  await gallery.open('Table');
  await expectFocusAfter(page, ['ArrowDown', 'ArrowRight', 'Enter'], 'Sport');
  expect(await gallery.readActions()).toEqual(['onRowPress(1)']);
});

test('a swipe moves a paged list on by a tile', { tag: '@only-phone' }, async ({ gallery, page }) => {
  await gallery.open('PagedList');
  await expect(page.getByText('Plan 0')).toBeVisible();
  const input = await page.context().newCDPSession(page);
  await input.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 300, y: 180 }] });
  for (const x of [260, 200, 140, 80]) {
    await input.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x, y: 180 }] });
  }
  await input.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await expect.poll(() => gallery.readActions()).toEqual(['first(1)']);
});
