import { expect, test } from './galleryJourney';

test('an alert speaks a language on each page, and closes from the last', { tag: '@phone' }, async ({
  gallery,
  page,
  viewer,
}) => {
  const message = page.getByTestId('alert_message');
  const close = page.getByTestId('button_close');
  await gallery.open('EASAlertModal/Languages');
  await expect(message).toContainText('Flood warning');

  if (viewer.usesTouch) {
    await expect(close).toBeHidden();
    await viewer.swipe(message, { x: -150 });
  } else {
    await page.keyboard.press('Enter');
  }
  await expect(message).toContainText('אזהרת שיטפון');
  await expect(close).toHaveText('סגירה');
  if (!viewer.usesTouch) await page.keyboard.press('ArrowDown');
  await viewer.press(close);
  expect(await gallery.readActions()).toEqual(['onClose()']);
});
