import { expect, test } from './journey';

test.use({ backOffice: 'Vrx7' });

/** Each frame takes 26 ms. */
const SILENT_MP3_FRAME = Buffer.concat([Buffer.from([0xff, 0xfb, 0x90, 0x64]), Buffer.alloc(413)]);

test('an alert silences the channel for as long as it sounds, and closes when the viewer may @phone', async ({
  operator,
  viewer,
  page,
}) => {
  await page.route('**/siren.mp3', (route) =>
    route.fulfill({ body: Buffer.concat(Array(150).fill(SILENT_MP3_FRAME)), contentType: 'audio/mpeg' }),
  );
  await viewer.arriveAtHome();
  await viewer.press(viewer.tiles.first());
  await viewer.expectPlaying();
  const video = page.locator('video').first();

  const alert = page.getByTestId('alert_message');
  const soundUrl = `${operator.url}/siren.mp3`;
  const announce = (text: string, id = 'flood') =>
    operator.control.announce({ id, kind: 'alert', soundUrl, texts: { en: { title: 'Warning', text } } });
  await announce('Go north.');
  await expect(alert).toContainText('Go north.');
  await announce('Go south.');
  await expect(alert).toContainText('Go south.');
  // It would follow, but is withdrawn before.
  await announce('Stay at home.', 'storm');
  await operator.control.withdrawAnnouncement('storm');
  await expect(video).toHaveJSProperty('muted', true);
  if (!viewer.usesTouch) for (const key of ['Escape', 'ArrowUp', 'Enter']) await page.keyboard.press(key);
  await expect(alert).toBeVisible();

  await expect(page.getByTestId('button_close')).toBeEnabled();
  await expect(video).toHaveJSProperty('muted', false);
  await viewer.press(page.getByTestId('button_close'));
  await expect(alert).toBeHidden();
  await viewer.expectPlaying();
});
