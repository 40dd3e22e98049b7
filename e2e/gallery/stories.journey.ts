import { DIRECTIONS } from './GalleryPage';
import { expect, test } from './galleryJourney';

/** Runs in the page. Looks at all of it, because a popup is drawn outside its story. */
function showsSomething(): boolean {
  return [...document.querySelectorAll('#root *')].some((element) => {
    const { width, height } = element.getBoundingClientRect();
    if (width * height === 0 || element.firstElementChild) return false;
    const { backgroundColor, backgroundImage, borderTopWidth } = getComputedStyle(element);
    const isPainted = backgroundColor !== 'rgba(0, 0, 0, 0)' || backgroundImage !== 'none' || borderTopWidth !== '0px';
    return isPainted || Boolean(element.textContent?.trim()) || element.matches('img, input, svg *');
  });
}

for (const direction of DIRECTIONS) {
  test(`every story draws something, ${direction}`, { tag: '@everywhere' }, async ({ gallery, page }) => {
    test.slow();
    const stories = await gallery.listStories();
    expect(stories).not.toEqual([]);
    for (const story of stories) {
      await gallery.open(story, direction);
      await expect
        .configure({ soft: true })
        .poll(() => page.evaluate(showsSomething), { message: `${story} is empty`, timeout: 5000 })
        .toBe(true);
    }
  });
}

test('the gallery is worked by the remote control', async ({ gallery, page }) => {
  await gallery.openGroupList();
  await expect(page.locator('[data-focused]')).toHaveCount(1);
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('gallery_toolbar')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('gallery_groups')).toBeVisible();
});

test('a control changes the story', { tag: '@phone' }, async ({ gallery, page }) => {
  await gallery.openGroupList();
  await page.getByRole('button', { name: 'Spinner', exact: true }).click();
  await page.getByRole('button', { name: 'color: undefined' }).click();
  await expect(gallery.stage.getByRole('progressbar').first()).toHaveCSS('border-top-color', 'rgb(252, 181, 42)');
});
