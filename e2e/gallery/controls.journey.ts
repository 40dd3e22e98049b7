import { expect, test } from './galleryJourney';

test('a field that edits on focus takes the focus back with its keyboard closed, and then submits', async ({
  gallery,
  page,
}) => {
  await gallery.open('TextInput/Edits on focus');
  const field = page.getByTestId('search');
  await expect(field.getByTestId('text_input')).toBeFocused();
  await page.keyboard.type('a b');
  await page.keyboard.press('Enter');

  await expect(field).toBeFocused();
  await expect.poll(async () => (await gallery.readActions()).slice(-3).join()).toMatch(/onBlur.*onFocus.*Submit.*a b/);

  await page.keyboard.press('Enter');
  await expect(field.getByTestId('text_input')).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await expect(page.getByTestId('secure').getByTestId('text_input')).toBeFocused();
  await expect(page.locator('[data-focused=true]')).toHaveCount(1);
});

test('a tap edits a field, its arrow ends that, and its icon only acts', { tag: '@only-phone' }, async ({
  gallery,
  page,
}) => {
  await gallery.open('TextInput');
  const input = page.getByTestId('search').getByTestId('text_input');
  await page.getByTestId('search').tap();
  await expect(input).toBeFocused();
  await page.getByRole('button', { name: 'Back' }).tap();
  await expect(input).not.toBeFocused();
  await page.getByTestId('clearable').getByRole('button').tap();

  expect(await gallery.readActions()).toEqual(['onFocus()', 'onBlur()', 'clearIconAction()']);
});

test('an arrow stops at the last value and keeps the focus', async ({ gallery, page }) => {
  await gallery.open('ValueControls', 'rtl');
  await expect(page.getByTestId('toggle')).toHaveAttribute('data-focused', 'true');
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('toggle')).toBeChecked();

  for (let step = 0; step < 4; step++) await page.keyboard.press('ArrowLeft');
  for (let step = 0; step < 3; step++) await page.keyboard.press('Enter');
  await expect(page.getByTestId('button_arrow_right').first()).toHaveAttribute('data-focused', 'true');
  expect(await gallery.readActions()).toEqual(['onChangeIndex(1)', 'onChangeIndex(2)']);
});

test('a small control answers a tap that lands just beside it', { tag: '@only-phone' }, async ({ gallery, page }) => {
  await gallery.open('ValueControls');
  const checkbox = page.getByRole('checkbox').first();
  const box = await checkbox.boundingBox();
  if (!box) throw new Error('The box is not laid out');
  await page.touchscreen.tap(box.x + box.width + 11, box.y + box.height + 11);
  await expect(checkbox).toBeChecked();
});

test('a setting with a long value keeps its name readable', { tag: '@phone' }, async ({ gallery, page }) => {
  await gallery.open('SettingsRows/Long value');
  const name = await page.getByTestId('label_audio_language').boundingBox();
  expect(name?.width).toBeGreaterThan(100);
});
