import type { Page } from 'playwright-core';
import { expect, test } from './galleryJourney';

async function expectFocusAfter(page: Page, keys: readonly string[], text: string): Promise<void> {
  for (const key of keys) await page.keyboard.press(key);
  await expect(page.locator('[data-focused=true]')).toHaveText([text]);
}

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

test('a cell of a table presses its row', async ({ gallery, page }) => {
  await gallery.open('Table');
  await expectFocusAfter(page, ['ArrowDown', 'ArrowRight', 'Enter'], 'Sport');
  expect(await gallery.readActions()).toEqual(['onRowPress(1)']);
});
