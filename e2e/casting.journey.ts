import type { Page } from '@playwright/test';
import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect } from './journey';
import { FILM, test } from './playback/screen';
import { expectPlaying } from './playback/Watcher';

test.use({ standIn: 'stage' });

/** How far the film may have played on before a slow machine has looked. */
const SLACK_S = 12;

async function openReceiver(phone: Page): Promise<Page> {
  const receiver = await phone.context().newPage();
  await receiver.goto(new URL('/?device=receiver', phone.url()).href);
  await expect(receiver.getByTestId('receiver_free')).toBeVisible();
  return receiver;
}

test('a cast film goes on in the receiver at the same second, for the same viewer, until another one watches', {
  tag: '@only-phone',
}, async ({ viewer, watcher, page, operator }) => {
  await viewer.open();
  await viewer.signIn(DEMO_ACCOUNTS.family);
  await page.getByTestId('modal_profile_select').getByTestId('button_robin').tap();
  await viewer.expectHome();
  const receiver = await openReceiver(page);
  await watcher.open(FILM);
  await watcher.expectPlaying();
  await watcher.skip(2);
  await watcher.expectPlaying();
  await watcher.use('button_cast');
  const leftAtS = await watcher.getStreamTime();
  expect(leftAtS).toBeGreaterThan(20);
  await page.getByText('Living room').tap();

  const video = receiver.locator('video:visible');
  await expectPlaying(video);
  const timeS = await video.evaluate((element: HTMLVideoElement) => element.currentTime);
  // What is sent names whole seconds.
  expect(timeS).toBeGreaterThan(leftAtS - 1);
  expect(timeS).toBeLessThan(leftAtS + SLACK_S);
  await expect(page.getByTestId('chromecast_title')).toHaveText('One Minute of Quiet');
  await operator.control.clearRequests();
  await page.getByTestId('button_cast_play_pause').tap();
  await expect.poll(() => video.evaluate((element: HTMLVideoElement) => element.paused)).toBe(true);

  await viewer.chooseInMenu('settings');
  await page.getByTestId('screen_settings').getByTestId('button_alex').tap();
  await viewer.enterPin();
  await viewer.expectHome();
  await expect(receiver.getByTestId('receiver_connected')).toBeVisible();
  await expect
    .poll(() => operator.control.fetchRequests({ service: 'all', endpoint: 'setBookmark' }))
    .toContainEqual(expect.objectContaining({ path: expect.stringMatching(/film-short\?profileId=.*-profile-2$/) }));
});
