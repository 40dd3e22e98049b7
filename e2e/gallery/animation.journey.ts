import { expect, test } from './galleryJourney';

test('the browser plays a move without writing a style on the way, and ends where it should', async ({
  gallery,
  page,
}) => {
  await gallery.open('Animation/Slow', 'rtl');
  const slide = page.getByTestId('slide');
  await page.getByTestId('stage').click();

  const way = await slide.evaluate(async (element) => {
    let writeCount = 0;
    new MutationObserver(() => writeCount++).observe(element, { attributes: true });
    const [animation] = element.getAnimations();
    await animation?.finished;
    return { wasAnimated: animation !== undefined, writeCount };
  });
  expect(way).toEqual({ wasAnimated: true, writeCount: 0 });
  await expect(slide).toHaveCSS('transform', 'matrix(1, 0, 0, 1, -180, 0)');
  await expect(page.getByTestId('grow')).toHaveCSS('width', '240px');
  await expect(page.getByTestId('tint')).toHaveCSS('background-color', 'rgb(252, 181, 42)');
});
