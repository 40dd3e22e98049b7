import type { Page } from 'playwright-core';
import { DIRECTIONS } from './GalleryPage';
import { expect, test } from './galleryJourney';

async function expectInSightAfter(page: Page, key: string, times: number, name: string): Promise<void> {
  for (let count = 0; count < times; count++) await page.keyboard.press(key);
  await expect(page.locator('[data-focused=true]')).toHaveText([name]);
  await expect(page.getByTestId(name)).toBeInViewport({ ratio: 0.99 });
}

for (const direction of DIRECTIONS) {
  const [onwards, back] = direction === 'rtl' ? ['ArrowLeft', 'ArrowRight'] : ['ArrowRight', 'ArrowLeft'];

  test(`scroll views follow the focus, and are left only at their ends (${direction})`, async ({ gallery, page }) => {
    await gallery.open('ZorvanScrollView', direction);
    await expectInSightAfter(page, 'ArrowDown', 1, '0.0');
    await expectInSightAfter(page, onwards, 13, '0.13');
    await expectInSightAfter(page, back, 13, '0.0');
    await expectInSightAfter(page, 'ArrowDown', 9, '9.0');
    await expectInSightAfter(page, 'ArrowDown', 1, 'below');
    await expectInSightAfter(page, 'ArrowUp', 10, '0.0');

    await page.mouse.move(600, 300);
    await page.mouse.wheel(0, 5000);
    await expect(page.getByTestId('9.0')).toBeInViewport({ ratio: 0.99 });
  });
}

test('a list opens at what is selected, and a held key runs through its pages and mounts little', async ({
  gallery,
  page,
}) => {
  await gallery.open('List/Selected late', 'rtl');
  const focused = page.locator('[data-focused=true]');
  await expect(focused).toHaveText(['S3 E5']);
  await expect(async () => {
    await page.keyboard.down('ArrowDown');
    expect(await focused.textContent()).toBe('S8 E4');
  }).toPass({ intervals: [50] });
  await page.keyboard.up('ArrowDown');
  await expectInSightAfter(page, 'ArrowUp', 1, 'S8 E3');
  await expect.poll(() => page.locator('[data-row]').count()).toBeLessThan(20);
});

test('a list that the browser scrolls mounts rows as they come near', { tag: '@only-phone' }, async ({
  gallery,
  page,
  viewer,
}) => {
  await gallery.open('List');
  for (let swipe = 0; swipe < 9; swipe++) await viewer.swipe(page.locator('body'), { y: -400 });
  await expect(page.getByTestId('S5 E1')).toBeInViewport();
  await expect(page.getByTestId('S1 E1')).toHaveCount(0);
});

test('a wall frames and presses the items of rows of any kind and size', async ({ gallery, page }) => {
  await gallery.open('Rows/Mixed');
  const focused = page.locator('.wall [data-focused=true]');
  const expectFramedAfter = async (keys: Record<string, number>, name: string) => {
    for (const [key, times] of Object.entries(keys)) {
      for (let count = 0; count < times; count++) await page.keyboard.press(key);
    }
    await expect(focused).toHaveAttribute('data-testid', name);
    const measure = async () => {
      const [ring, item] = [await page.locator('.wall-ring').boundingBox(), await focused.boundingBox()];
      if (!ring || !item) return undefined;
      const middleOf = ({ x, width }: typeof ring) => x + width / 2;
      return Math.max(Math.abs(middleOf(ring) - middleOf(item)), Math.abs(ring.y - item.y));
    };
    await expect.poll(measure, 'the ring stands around the item').toBeLessThan(1);
    await page.keyboard.press('Enter');
  };
  await expectFramedAfter({ ArrowRight: 39 }, 'Channel 39');
  await expectFramedAfter({ ArrowDown: 1, ArrowRight: 2 }, 'Button 2');
  await expectFramedAfter({ ArrowDown: 1, ArrowRight: 1 }, 'tile_film_1');
  await expectFramedAfter({ ArrowRight: 11 }, 'Show all');
  expect(await gallery.readActions()).toEqual([
    'onPress(Channel 39)',
    'onPress(Button 2)',
    'onPress(Film 1)',
    'onPress(Show all)',
  ]);
});

for (const [story, last] of [
  ['List', 'S4 E1'],
  ['Grid', 'Item 100'],
] as const) {
  test(`turning the device leaves the same items in sight (${story})`, { tag: '@only-phone' }, async ({
    gallery,
    page,
  }) => {
    await gallery.open(story);
    const item = page.getByTestId(last);
    const scroller = page.locator('.swimlane-stack');
    await expect(async () => {
      await scroller.evaluate((element) => element.scrollBy(0, 300));
      await expect(item).toBeInViewport({ timeout: 100 });
    }).toPass({ intervals: [50] });
    // A browser that turns in the same frame tells of that before it tells of the scrolling.
    await item.evaluate(async (element) => {
      element.scrollIntoView();
      for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
    });
    const { width, height } = page.viewportSize() ?? { width: 0, height: 0 };
    for (const turned of [
      { width: height, height: width },
      { width, height },
    ]) {
      await page.setViewportSize(turned);
      await expect(item).toBeInViewport();
    }
  });
}
