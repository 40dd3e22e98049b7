import { expect } from './journey';
import { test } from './playback/screen';

const LOCKED_FILM = { row: 'New films', testId: 'tile_no_mercy_in_zerath' };

test('a film above the profile’s rating opens with the PIN alone, and then stays open', {
  tag: '@everywhere',
}, async ({ viewer, watcher, page, operator }) => {
  const keypad = page.getByTestId('modal_pinpad');
  const enterPin = async (pin: string) => {
    await expect(page.getByTestId('pin_dots_0')).toBeVisible();
    for (const digit of pin) {
      if (viewer.usesTouch) await page.getByTestId(`button_${digit}`).tap();
      else await page.keyboard.press(digit);
    }
  };
  await viewer.arriveAtHome();
  await watcher.choose(LOCKED_FILM);
  await expect(keypad).toBeVisible();
  await viewer.goBack();
  await expect(keypad).toBeHidden();
  await viewer.expectHome();

  await watcher.choose(LOCKED_FILM);
  await enterPin('4321');
  await expect(page.getByTestId('pin_title')).toContainText('wrong');
  expect(await operator.control.fetchRequests({ service: 'streams' })).toEqual([]);
  await enterPin('1234');
  await watcher.expectPlaying();

  await viewer.goBack();
  await watcher.expectGone();
  await watcher.open(LOCKED_FILM);
});
