import type { Locator } from '@playwright/test';
import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect, test } from './journey';

const everywhere = { tag: ['@everywhere', '@both'] };

function countLoadedPictures(tiles: Locator): Promise<number> {
  return tiles.evaluateAll(
    (all) => all.filter((tile) => [...tile.querySelectorAll('img')].some((image) => image.naturalWidth > 0)).length,
  );
}

async function getCorner(element: Locator): Promise<{ x: number; y: number }> {
  return element.evaluate((node) => ({ x: node.getBoundingClientRect().x, y: node.getBoundingClientRect().y }));
}

test('a viewer signs in, moves over the rows, watches a channel and comes back', everywhere, async ({ viewer }) => {
  await viewer.arriveAtHome();
  await expect.poll(() => countLoadedPictures(viewer.tiles)).toBeGreaterThanOrEqual(6);

  let channel = viewer.tiles.nth(1);
  if (viewer.usesTouch) {
    const start = await getCorner(channel);
    await viewer.swipe(channel, { x: -120 });
    await viewer.swipe(channel, { y: -60 });
    await expect.poll(async () => (await getCorner(channel)).x).toBeLessThan(start.x - 50);
    await expect.poll(async () => (await getCorner(channel)).y).toBeLessThan(start.y - 20);
  } else {
    const second = await viewer.moveFocus('ArrowRight');
    await viewer.moveFocus('ArrowDown');
    await viewer.moveFocus('ArrowRight');
    expect(await viewer.moveFocus('ArrowUp'), 'each row remembers its place').toBe(second);
    channel = viewer.focused;
  }
  const channelId = (await channel.getAttribute('data-testid')) ?? '';

  await viewer.press(channel);
  await viewer.expectPlaying();

  await viewer.goBack();
  await viewer.expectHome();
  await expect(channel).toHaveAttribute('data-testid', channelId);
  await expect(channel).toBeInViewport();
});

test('every entry of the menu opens its screen, and Back leads from there and from a film to the same tile', {
  tag: ['@desktop', '@both'],
}, async ({ viewer, page }) => {
  await viewer.arriveAtHome();
  const film = await viewer.moveFocus('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('screen_media_details')).toBeVisible();
  await viewer.goBack();
  await expect(viewer.focused).toHaveAttribute('data-testid', film);

  // A screen may have hidden the menu by the time that it is looked at.
  const entries = page.getByTestId('menubar').getByRole('button', { includeHidden: true });
  const tile = await viewer.moveFocus('ArrowUp');
  // The last one names the viewer, and leads to no screen but to the choice of another profile.
  const count = (await entries.count()) - 1;
  expect(count).toBeGreaterThan(2);
  for (let index = 1; index < count; index++) {
    await page.keyboard.press('ArrowUp');
    for (let moves = 0; moves < index; moves++) await viewer.moveFocus('ArrowRight');
    await viewer.press(entries.nth(index));
    await expect(entries.nth(index)).toHaveAttribute('aria-current', 'page');
    await expect(entries.and(viewer.focused)).toHaveCount(0);

    const entry = entries.nth(index).and(viewer.focused);
    // A guide and the recordings have a bar above their grid, and the watch list a menu beside it, where Back stops on a
    // television.
    const mayStop = /guide|watch|recordings|pvr/.test((await entries.nth(index).getAttribute('data-testid')) ?? '');
    do {
      const inside = mayStop ? await viewer.getFocusedId() : '';
      await viewer.goBack();
      if (mayStop) await expect(viewer.focused).not.toHaveAttribute('data-testid', inside);
    } while (mayStop && !(await entry.isVisible()));
    // Other screens lead to the menu at once, unless they hide it.
    if (await entry.isVisible()) await viewer.goBack();
    await viewer.expectHome();
    expect(await viewer.getFocusedId()).toBe(tile);
  }
});

test('a Hebrew profile reads and moves from right to left', everywhere, async ({ viewer, page }) => {
  await viewer.arriveAtHome(DEMO_ACCOUNTS.noa);

  await expect(page.getByTestId('screen_home')).toContainText(/[א-ת]{3}/);
  await expect(page.getByTestId('menubar')).toContainText(/^[^a-z]*$/i);
  const [first, second] = [viewer.tiles.nth(0), viewer.tiles.nth(1)];
  expect((await getCorner(second)).x).toBeLessThan((await getCorner(first)).x);
  if (!viewer.usesTouch) expect(await viewer.moveFocus('ArrowLeft')).toBe(await second.getAttribute('data-testid'));
});

test('a protected channel plays with a licence from the operator', async ({ viewer, page, operator }) => {
  await viewer.arriveAtHome();
  const channel = 'tile_lumaro_legends';
  for (let moves = 0; moves < 30 && (await viewer.getFocusedId()) !== channel; moves++) {
    await viewer.moveFocus('ArrowRight');
  }
  await viewer.press(page.getByTestId(channel));
  await viewer.expectPlaying();

  const licences = await operator.control.fetchRequests({ service: 'licences' });
  expect(new Set(licences.map(({ status }) => status))).toEqual(new Set([200]));
});

test('fast zapping starts no stream on the way, and leaving gives every stream back', async ({
  viewer,
  page,
  operator,
}) => {
  const count = async (endpoint: 'createPlaybackSession' | 'sendConcurrencyControl' | 'deletePlaybackSession') =>
    (await operator.control.fetchRequests({ service: 'all', endpoint })).filter(({ method }) => method !== 'OPTIONS')
      .length;
  await viewer.arriveAtHome();
  await viewer.press(viewer.focused);
  await viewer.expectPlaying();

  // The first step can't be told from a single press, and is tuned at once.
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => count('sendConcurrencyControl')).toBe(2);
  // A key that goes down again without having come up is a held one. The pauses are those of a slow device.
  const name = page.getByTestId('channel_name');
  for (let repeat = 0; repeat < 3; repeat++) {
    await page.waitForTimeout(600);
    const before = await name.innerText();
    await page.keyboard.down('ArrowUp');
    await expect(name).not.toHaveText(before);
  }
  expect(await count('sendConcurrencyControl')).toBe(2);
  await page.keyboard.up('ArrowUp');
  await expect.poll(() => count('sendConcurrencyControl')).toBe(3);
  await viewer.expectPlaying();

  await viewer.goBack();
  await viewer.expectHome();
  await expect.poll(() => count('deletePlaybackSession')).toBe(3);
  expect(await count('sendConcurrencyControl')).toBe(3);
});
