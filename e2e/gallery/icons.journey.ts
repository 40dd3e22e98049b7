import { expect, test } from './galleryJourney';

test('an icon has its size before its drawing has come, and then every icon has one', async ({ gallery, page }) => {
  let letThrough = () => {};
  const isLetThrough = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  await page.route(/\/laterDrawings-/, (route) => isLetThrough.then(() => route.continue()));
  await gallery.open('Icon');
  const pause = page.getByTestId('card_Pause').locator('svg');
  await expect(page.getByTestId('card_ErrorInternetConnection').locator('path').first()).toBeAttached();
  await expect(pause.locator('*')).toHaveCount(0);
  const place = await pause.boundingBox();

  letThrough();
  await expect(gallery.stage.locator('svg:empty')).toHaveCount(0);
  expect(await pause.boundingBox()).toEqual(place);
});

test('only arrows of the reading direction are mirrored, and only right to left', async ({ gallery, page }) => {
  for (const [story, direction, name, transform] of [
    ['default', 'rtl', 'ArrowLeft', 'matrix(-1, 0, 0, 1, 0, 0)'],
    ['default', 'rtl', 'Play', 'none'],
    ['default', 'ltr', 'ArrowLeft', 'none'],
    ['IgnoreRtl', 'rtl', 'ArrowLeft', 'none'],
  ] as const) {
    await gallery.open(`Icon/${story}`, direction);
    await expect(page.getByTestId(`card_${name}`).locator('svg')).toHaveCSS('transform', transform);
  }
});

test('an SVG document is drawn from its text and from its address', async ({ gallery }) => {
  await gallery.open('ZorvanSvg');
  const pictures = gallery.stage.locator('img');
  await expect(pictures).toHaveCount(2);
  await pictures.evaluateAll((images: HTMLImageElement[]) => Promise.all(images.map((image) => image.decode())));
});
