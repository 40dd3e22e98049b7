import { expect, test } from './galleryJourney';

test('a row by itself is left upwards and downwards only, and follows what is shown elsewhere', async ({
  gallery,
  page,
}) => {
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  const focused = page.locator('[data-focused=true]');
  await gallery.open('StandaloneSwimlane');
  await expect(focused).toHaveText(['Banner 0']);
  await press('ArrowLeft', 'ArrowRight', 'Enter');
  await expect(focused).toHaveText(['Banner 1']);
  expect(await gallery.readActions()).toEqual(['onPress(Banner 1)']);
  await press('ArrowDown');
  await expect(focused).toHaveText(['Below']);
  await press('ArrowUp', 'ArrowUp', 'Enter', 'Enter');
  await expect(page.locator('[data-selected]')).toHaveText(['Banner 2']);
  await press('ArrowDown');
  await expect(focused).toHaveText(['Banner 2']);
});
