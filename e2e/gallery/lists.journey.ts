import type { Page } from 'playwright-core';
import { DIRECTIONS } from './GalleryPage';
import { expect, test } from './galleryJourney';

type Point = readonly [x: number, y: number];

async function expectInSightAfter(page: Page, key: string, times: number, name: string): Promise<void> {
  for (let count = 0; count < times; count++) await page.keyboard.press(key);
  await expect(page.locator('[data-focused=true]')).toHaveText([name]);
  await expect(page.getByTestId(name)).toBeInViewport({ ratio: 0.99 });
}

/** The finger rests before it lifts, so that nothing is thrown. */
async function drag(page: Page, [x, y]: Point, [byX, byY]: Point): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] });
  for (let step = 1; step <= 10; step++) {
    const touchPoints = [{ x: x + (byX * step) / 10, y: y + (byY * step) / 10 }];
    await session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
  }
  await page.waitForTimeout(200);
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

for (const direction of DIRECTIONS) {
  const sign = direction === 'rtl' ? -1 : 1;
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

  test(`a carousel centres the focused item, and a sliding view shows its position (${direction})`, async ({
    gallery,
    page,
  }) => {
    await gallery.open('MovedContent/Carousel', direction);
    const offCentre = async (name: string) => {
      const box = await page.getByTestId(name).boundingBox();
      return Math.abs((box?.x ?? 0) + (box?.width ?? 0) / 2 - (page.viewportSize()?.width ?? 0) / 2);
    };
    await expectInSightAfter(page, onwards, 0, 'profile 3');
    await expectInSightAfter(page, onwards, 4, 'profile 7');
    await expect.poll(() => offCentre('profile 7')).toBeLessThan(2);

    await gallery.open('MovedContent/Sliding', direction);
    await expectInSightAfter(page, onwards, 0, 'tile 0');
    await expectInSightAfter(page, onwards, 5, 'tile 5');
    await expect(page.getByTestId('tile 4')).toBeInViewport({ ratio: 0.99 });
    await expect(page.getByTestId('section 5')).toBeInViewport({ ratio: 0.99 });
  });

  test(`a swipe turns one page, and pans a grid without a tap (${direction})`, { tag: '@only-phone' }, async ({
    gallery,
    page,
  }) => {
    await gallery.open('ZorvanFlatList/Controlled', direction);
    await expect(page.getByTestId('page 2')).toBeInViewport({ ratio: 0.99 });
    await drag(page, [190 + sign * 140, 100], [-sign * 280, 0]);
    await expect.poll(() => gallery.readActions()).toEqual(['setCurrentItemIndex(3)']);
    await expect(page.getByTestId('page 3')).toBeInViewport({ ratio: 0.99 });

    await gallery.open('MovedContent/PannedGrid', direction);
    await drag(page, [190 + sign * 120, 400], [-sign * 240, -216]);
    await page.touchscreen.tap(sign > 0 ? 30 : 360, 30);
    await expect.poll(() => gallery.readActions()).toEqual(['onTap(3, 2)']);
  });
}

test('a held key runs through a list that pages, mounts little and keeps the focus', async ({ gallery, page }) => {
  await gallery.open('ZorvanFlatList/Uneven');
  await expectInSightAfter(page, 'ArrowDown', 0, 'item 0');
  const readIndex = async () => Number((await page.locator('[data-focused=true]').textContent())?.slice(5));
  while ((await readIndex()) < 62) await page.keyboard.down('ArrowDown');
  await page.keyboard.up('ArrowDown');
  const index = await readIndex();
  await expectInSightAfter(page, 'ArrowUp', 1, `item ${index - 1}`);
  expect(await gallery.readActions()).toEqual(['onEndReached(60)']);
  await expect.poll(() => page.locator('[data-row]').count()).toBeLessThan(40);

  await page.mouse.move(900, 300);
  await page.mouse.wheel(0, -100_000);
  await expect(page.getByTestId('item 0')).toBeInViewport({ ratio: 0.99 });
  await expectInSightAfter(page, 'ArrowUp', 1, `item ${index - 2}`);
});

test('a list that the browser scrolls mounts rows as they come near', { tag: '@only-phone' }, async ({
  gallery,
  page,
}) => {
  await gallery.open('ZorvanFlatList/Uneven');
  for (let swipe = 0; swipe < 6; swipe++) await drag(page, [100, 700], [0, -600]);
  await expect(page.getByTestId('item 35')).toBeInViewport();
  await expect(page.getByTestId('item 0')).toHaveCount(0);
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
      return [item.x - ring.x, item.y - ring.y, ring.x + ring.width - item.x - item.width].map(Math.round);
    };
    await expect.poll(async () => new Set(await measure()).size, 'the ring has one distance on all sides').toBe(1);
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
