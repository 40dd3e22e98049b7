import { expect, test } from './galleryJourney';

for (const [story, direction, forward, back, edge] of [
  ['Vertical', 'ltr', 'ArrowDown', 'ArrowUp', 'top'],
  ['Horizontal', 'rtl', 'ArrowLeft', 'ArrowRight', 'right'],
] as const) {
  test(`keys scroll a text by steps to its end, and a return does not jump: ${story}`, async ({ gallery, page }) => {
    await gallery.open(`InteractiveScrollView/${story}`, direction);
    await expect.poll(() => gallery.readActions()).toContain('onFocusHoldersCount(4)');
    const readOffset = () =>
      page.getByTestId('viewport').evaluate((viewport: HTMLElement, side) => {
        const outer = viewport.getBoundingClientRect();
        const inner = viewport.firstElementChild?.getBoundingClientRect() ?? outer;
        return Math.round((Math.abs(outer[side] - inner[side]) * viewport.offsetWidth) / outer.width);
      }, edge);
    const pressAndExpect = async (key: string, offset: number) => {
      await page.keyboard.press(key);
      await expect.poll(readOffset).toBe(offset);
    };

    for (const offset of [100, 200, 250]) await pressAndExpect(forward, offset);
    await page.keyboard.press('ArrowDown');
    await expect(page.getByRole('button', { name: 'Below' })).toBeFocused();
    await pressAndExpect('ArrowUp', 250);
    await pressAndExpect(back, 200);
  });
}

test('a long popup is read to its end before its button gets the focus', async ({ gallery, page }) => {
  await gallery.open('RichTextPopup/Long');
  const button = page.getByTestId('button_ok');
  await expect(page.getByText('The very end')).not.toBeInViewport();
  await expect(button).not.toBeFocused();
  await expect(async () => {
    await page.keyboard.press('ArrowDown');
    expect(await button.getAttribute('data-focused')).toBe('true');
  }).toPass({ intervals: [50] });
  await expect(page.getByText('The very end')).toBeInViewport();
});

test('a finger scrolls the popup and presses a link', { tag: '@only-phone' }, async ({ gallery, page, viewer }) => {
  await gallery.open('RichTextPopup/Long');
  await page.getByRole('link').first().tap();
  expect((await gallery.readActions()).join()).toContain('https://operator.example/privacy');

  await expect(async () => {
    await viewer.swipe(page.getByTestId('modal'), { y: -350 });
    await expect(page.getByText('The very end')).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [50] });
});

test('of hostile HTML only the words reach the document', async ({ gallery, page }) => {
  await gallery.open('RichText/Hostile');
  await expect(gallery.stage).toHaveText('Only the words stay:a script link, <b>escaped</b> and never closed');
  await expect(gallery.stage.locator('script, style, img, iframe, svg, [href], [onclick]')).toHaveCount(0);
  await page.getByText('a script link').click();
  expect(await gallery.readActions()).toEqual([]);
});

test('a text is cut by what the browser measures', async ({ gallery, page }) => {
  await gallery.open('TextStates/Ellipsized');
  await expect(page.getByTestId('by word')).toHaveText(/^On the last night.{60,160}\w\.\.\.$/);
  await expect(page.getByTestId('fits')).toHaveCSS('opacity', '1');
});
