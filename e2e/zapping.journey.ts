import { expect, test } from './journey';

test.use({ collectsReports: true });

test('with two decoders a key only shows the next channel, and not before the account’s streams are counted', async ({
  viewer,
  page,
  operator,
}) => {
  operator.deployOverride.Playback = { HasTwoDecoders: true };
  await viewer.arriveAtHome();
  await viewer.press(viewer.focused);
  await viewer.expectPlaying();
  const next = page.getByTestId('screen_zapper').locator('video:not(:visible)');
  const read = () =>
    next.evaluate(({ readyState, paused }: HTMLVideoElement) => ({ hasPicture: readyState >= 2, paused }));
  await expect.poll(read, { timeout: 20_000 }).toEqual({ hasPicture: true, paused: true });
  await next.evaluate((video) => video.setAttribute('data-testid', 'next_picture'));

  await operator.control.cause({ service: 'all', endpoint: 'sendConcurrencyControl', kind: 'hang' });
  await page.keyboard.press('ArrowUp');
  const picture = page.getByTestId('next_picture');
  await expect(picture).toHaveJSProperty('paused', false);
  await expect(picture).toHaveJSProperty('muted', true);
  await expect(picture).toBeHidden();
  await operator.control.clearTroubles();
  await expect(picture).toBeVisible();
  await viewer.expectPlaying();
});
