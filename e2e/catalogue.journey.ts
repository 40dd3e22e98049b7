import { expect, test } from './journey';

test('a category is walked past its first page, and Back from an item leads to its tile', { tag: '@phone' }, async ({
  viewer,
  page,
}) => {
  await viewer.arriveAtHome();
  await viewer.chooseInMenu(viewer.usesTouch ? 'films_and_series' : 'vod');
  await viewer.press(page.getByTestId('category_button_new_films'));
  const category = page.getByTestId('screen_vod').nth(1);
  const tiles = category.getByTestId(/^tile_/);
  await expect(tiles.first()).toBeInViewport();

  // A page has 20 titles: five lines of a television, and three screens of a phone.
  for (let step = 0; step < 6; step++) {
    if (viewer.usesTouch) await viewer.swipe(category, { y: -400 });
    else await viewer.moveFocus('ArrowDown');
  }
  const film = viewer.usesTouch ? tiles.nth(Math.floor((await tiles.count()) / 2)) : viewer.focused;
  const id = (await film.getAttribute('data-testid')) ?? '';
  await viewer.press(film);
  await expect(page.getByTestId('screen_media_player')).toBeVisible();
  await viewer.goBack();
  await expect(category.getByTestId(id)).toBeInViewport();
  if (!viewer.usesTouch) expect(await viewer.getFocusedId()).toBe(id);
});
