import { expect } from './journey';
import { test } from './playback/screen';

test('a title that is promoted during a film plays from its tile, and then the film goes on', {
  tag: '@phone',
}, async ({ viewer, watcher, page }) => {
  const title = page.getByTestId('player_title');
  const tile = page.getByTestId('cta_tile_the_lindqvale_sisters');
  await viewer.arriveAtHome();
  await watcher.open({ row: 'New films', testId: 'tile_pellerow_s_waltz' });
  await watcher.expectPlaying();
  await watcher.skip(1);
  // It waits for the controls to go before it takes the keys.
  await viewer.press(tile);
  await expect(title).toHaveText('The Lindqvale Sisters');
  await watcher.expectPlaying();
  expect(await watcher.getStreamTime()).toBeLessThan(10);

  await viewer.goBack();
  await expect(title).toHaveText("Pellerow's Waltz");
  await watcher.expectPlaying();
  expect(await watcher.getStreamTime()).toBeGreaterThan(10);
  await watcher.leave();
});
