import { expect } from './journey';
import { test } from './playback/stage';

/** Each frame takes 26 ms. */
const SILENT_MP3_FRAME = Buffer.concat([Buffer.from([0xff, 0xfb, 0x90, 0x64]), Buffer.alloc(413)]);

test('an alert silences the channel for as long as it sounds, and closes when the viewer may', async ({
  stage,
  viewer,
  page,
}) => {
  await page.route('**/siren.mp3', (route) =>
    route.fulfill({ body: Buffer.concat(Array(150).fill(SILENT_MP3_FRAME)), contentType: 'audio/mpeg' }),
  );
  await viewer.press(viewer.tiles.first());
  await viewer.expectPlaying();
  const video = page.getByTestId('screen_zapper').locator('video');
  const { mediaId } = await stage.read();

  const announce = (instruction: string) =>
    page.evaluate((text) => {
      const siren = { description: 'Broadcast Audio', mimeType: 'audio/mpeg', uri: `${location.origin}/siren.mp3` };
      const facts = { event: 'Flood warning', senderName: 'River authority', instruction: text, description: '' };
      const info = { ...facts, language: 'en', areasDescriptions: ['Northport'], params: {}, resources: [siren] };
      window.stage.announceAlert({ id: 'flood', infos: [info] });
    }, instruction);
  const alert = page.getByTestId('alert_message');
  await announce('Go north.');
  await expect(alert).toContainText('Go north.');
  await announce('Go south.');
  await expect(alert).toContainText('Go south.');
  await expect(video).toHaveJSProperty('muted', true);
  for (const key of ['Escape', 'ArrowUp', 'Enter']) await page.keyboard.press(key);
  await expect(alert).toBeVisible();
  expect((await stage.read()).mediaId).toBe(mediaId);

  await expect(page.getByTestId('button_close')).toBeEnabled();
  await expect(video).toHaveJSProperty('muted', false);
  await viewer.press(page.getByTestId('button_close'));
  await expect(alert).toBeHidden();
  await viewer.expectPlaying();
});
