import type { Page } from 'playwright-core';
import { expect, test } from './galleryJourney';

const focused = (page: Page) => page.locator('[data-focused="true"]');

test('a popup keeps the focus, enters at its preferred action each time, and hands it back', async ({
  gallery,
  page,
}) => {
  await gallery.open('PopupStates/ThreeActions');
  await expect(focused(page)).toHaveText(/ok/i);
  for (const key of ['ArrowUp', 'ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'Enter']) await page.keyboard.press(key);
  await expect(focused(page)).toHaveText(/open/i);
  await page.keyboard.press('Enter');
  await expect(focused(page)).toHaveText(/ok/i);
  await page.keyboard.press('Escape');
  await expect.poll(() => gallery.readActions()).toEqual(['onNegative()', 'onModalClose()']);
});

test('selections follow the keys, with buttons of one width, and show without any option', async ({
  gallery,
  page,
}) => {
  await gallery.open('ModalSelect');
  await expect(focused(page)).toHaveText('Season 2');
  for (let step = 0; step < 9; step++) await page.keyboard.press('ArrowDown');
  await expect(focused(page)).toHaveText('Season 10');
  await expect(focused(page)).toBeInViewport({ ratio: 0.9 });

  const card = page.getByTestId('modal').locator('> div');
  await gallery.open('SelectionPopup');
  await expect(card).toHaveCSS('opacity', '1');
  await expect(focused(page)).toHaveText(/english/i);
  const widthOf = async (name: string) => (await page.getByRole('button', { name }).boundingBox())?.width;
  expect(await widthOf('Thai')).toBeCloseTo((await widthOf('Portuguese')) ?? 0);

  await gallery.open('SelectionPopup/NoOptions');
  await expect(card).toHaveCSS('opacity', '1');
});

test('the keys pass through all of a popup’s scrolling content before they reach its button, and back', async ({
  gallery,
  page,
}) => {
  await gallery.open('SelectionPopup/Long');
  for (const text of [...'ABCDEFGHIJ', 'Cancel']) {
    await expect(focused(page)).toHaveText(text);
    await expect(focused(page)).toBeInViewport({ ratio: 0.9 });
    await page.keyboard.press('ArrowDown');
  }
  await page.keyboard.press('ArrowUp');
  await expect(focused(page)).toHaveText('J');
});

test('a press that slips off a card leaves it open, and one beside it closes it', { tag: '@only-desktop' }, async ({
  gallery,
  page,
}) => {
  await gallery.open('PopupStates');
  await page.getByTestId('popup_title').hover();
  await page.mouse.down();
  await page.mouse.move(100, 100);
  await page.mouse.up();
  expect(await gallery.readActions()).toEqual([]);
  await page.mouse.click(100, 100);
  await expect.poll(() => gallery.readActions()).toEqual(['onModalClose()']);
});

test('the arrows scroll a message that is taller than its card, and the focus stays on the button', async ({
  gallery,
  page,
}) => {
  await gallery.open('MessagePopup/Long');
  const title = page.getByTestId('popup_title');
  await expect(title).toBeInViewport();
  await page.keyboard.press('ArrowDown');
  await expect(title).not.toBeInViewport();
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('ArrowUp');
  await expect(title).toBeInViewport();
  await expect(focused(page)).toHaveText(/ok/i);
});

test('a video plays on while it moves between outlets', async ({ gallery, page }) => {
  await gallery.open('Portals');
  const video = await page.getByTestId('small').locator('video').elementHandle();
  const isPlaying = () => video?.evaluate((element: HTMLVideoElement) => element.isConnected && !element.paused);
  await expect.poll(isPlaying).toBe(true);
  await video?.evaluate((element) => element.removeAttribute('autoplay'));

  await page.keyboard.press('Enter');
  await expect(page.getByTestId('large').locator('video')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(page.locator('video')).toBeHidden();
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('small').locator('video')).toBeVisible();
  expect(await isPlaying()).toBe(true);
});

test.describe('on a phone', { tag: '@only-phone' }, () => {
  test('a sheet closes by a long swipe, its handle and a tap outside, and by nothing else', async ({
    gallery,
    page,
    viewer,
  }) => {
    await gallery.open('PopupStates/DeclinesToClose');
    const ok = page.getByTestId('button_ok');
    const handle = page.getByTestId('modal_close_bar');
    await viewer.swipe(handle, { y: 70 });
    await page.getByTestId('popup_title').tap();
    await expect(ok).toBeInViewport({ ratio: 1 });
    expect(await gallery.readActions()).toEqual([]);

    await viewer.swipe(handle, { y: 230 });
    await expect.poll(() => gallery.readActions()).toHaveLength(1);
    await expect(ok, 'comes back, as the story keeps it open').toBeInViewport({ ratio: 1 });
    await handle.tap();
    await expect.poll(() => gallery.readActions()).toHaveLength(2);
    await expect(ok).toBeInViewport({ ratio: 1 });
    await page.touchscreen.tap(100, 100);
    await expect.poll(() => gallery.readActions()).toEqual(Array(3).fill('onModalClose()'));

    await gallery.open('ModalSelect');
    await viewer.swipe(handle, { y: 110 });
    await expect(page.getByTestId('modal')).toHaveCount(0);
  });

  test('the reload prompt shows even when the sheet’s own chunk is missing', async ({ gallery, page }) => {
    await page.route('**/PopupContentPiccolo*', (route) => route.abort());
    await gallery.open('MessagePopup/Reload');
    await expect(page.getByTestId('button_ok')).toHaveText(/reload/i);
    await expect(page.getByTestId('modal')).toHaveCount(1);
  });

  test('a toast leaves the screen usable, and is tapped away', async ({ gallery, page }) => {
    await gallery.open('Toast/Close on press');
    const render = page.getByRole('button', { name: 'Render toast' });
    await render.tap();
    await expect(page.getByTestId('toast')).toBeVisible();
    await render.tap();
    await page.getByTestId('toast').tap({ timeout: 2000 });
    await expect(page.getByTestId('toast')).toHaveCount(0, { timeout: 1000 });
  });
});
