import { expect, test } from './galleryJourney';

test('a grid keeps its column and loads its pages on the way to its end', async ({ gallery, page }) => {
  const focused = page.locator('[data-focused=true]');
  await gallery.open('Grid');
  await expect(focused).toHaveText(['Item 0']);
  await page.keyboard.press('ArrowRight');
  const visited: number[] = [];
  for (let line = 0; line < 45; line++) {
    visited.push(Number((await focused.textContent())?.slice(5)));
    await page.keyboard.press('ArrowDown');
  }
  const steps = new Set(visited.map((item, line) => item - (visited[line - 1] ?? item)));
  expect([...steps]).toEqual([0, 5]);
  await expect(focused).toHaveText(['Item 201']);
});
