import type { Page } from 'playwright-core';
import { expect, test } from './galleryJourney';

async function expectFocusAfter(page: Page, keys: readonly string[], text: string): Promise<void> {
  for (const key of keys) await page.keyboard.press(key);
  await expect(page.locator('[data-focused=true]')).toHaveText([text]);
}

test('the focus goes through menu, dialog, a replaced tile and a counter, and is never lost', async ({
  gallery,
  page,
}) => {
  await gallery.open('Focus');
  await expectFocusAfter(page, [], 'first');
  await expectFocusAfter(page, ['ArrowRight'], 'dialog');
  expect(await gallery.readActions()).toEqual(['enter()']);
  await expectFocusAfter(page, ['ArrowUp'], 'selected');
  await expectFocusAfter(page, ['ArrowDown', 'Enter'], 'close');
  await expectFocusAfter(page, ['ArrowUp', 'ArrowUp'], 'stay');
  await expectFocusAfter(page, ['Escape'], 'dialog');
  await expectFocusAfter(page, ['ArrowDown', 'Enter'], 'banner 1');
  await expectFocusAfter(page, ['ArrowDown'], 'count 0');
  await expectFocusAfter(page, ['ArrowRight', 'ArrowRight'], 'count 2');
  await expectFocusAfter(page, ['1'], 'count 0');
});

test('right to left, the focus starts at the right and a listener gets the arrows as read', async ({
  gallery,
  page,
}) => {
  await gallery.open('Focus', 'rtl');
  await expectFocusAfter(page, [], 'first');
  await expectFocusAfter(page, ['ArrowDown', 'ArrowDown'], 'count 0');
  await expectFocusAfter(page, ['ArrowLeft'], 'count 1');
});

test('the pointer takes the focus along, and leaves it where it was last', async ({ gallery, page }) => {
  await gallery.open('Focus');
  await page.getByTestId('first').hover();
  await page.getByTestId('dialog').hover();
  await expectFocusAfter(page, [], 'dialog');
  await page.getByTestId('mouse only').click();
  expect(await gallery.readActions()).toEqual(['enter()', 'mouse only()']);
  await expectFocusAfter(page, [], 'dialog');
});
