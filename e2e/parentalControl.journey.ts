import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect } from './journey';
import { test } from './playback/screen';

const LOCKED_FILM = { row: 'New films', testId: 'tile_no_mercy_in_zerath' };

test('a child sees a locked film with the PIN alone, and then until the lock closes', {
  tag: '@everywhere',
}, async ({ viewer, watcher, page, operator }) => {
  const chooseProfile = async (name: string) => {
    const person = page.getByTestId('modal_profile_select').getByText(name);
    await expect(person).toBeVisible();
    if (viewer.usesTouch) return person.tap();
    while (!(await viewer.focused.filter({ hasText: name }).isVisible())) await page.keyboard.press('ArrowRight');
    await page.keyboard.press('Enter');
  };
  await viewer.open();
  await viewer.signIn(DEMO_ACCOUNTS.family);
  await chooseProfile('Robin');
  await viewer.expectHome();
  await watcher.choose(LOCKED_FILM);
  await expect(page.getByTestId(LOCKED_FILM.testId).locator('[data-icon="icon_lock"]')).toHaveCount(1);
  // The account has one PIN, so nobody is asked whose it is.
  await viewer.enterPin('4321');
  await expect(page.getByTestId('pin_title')).toContainText('wrong');
  await viewer.goBack();
  await viewer.expectHome();
  const filmRequests = await operator.control.fetchRequests({ service: 'streams', pathIncludes: '/on-demand/' });
  expect(filmRequests, 'only a preview may have played').toEqual([]);

  await watcher.choose(LOCKED_FILM);
  await viewer.enterPin();
  await expect(watcher.details).toContainText('No Mercy');
  await watcher.open(LOCKED_FILM);
  await watcher.expectPlaying();
  await watcher.leave();
  await expect(page.getByTestId(LOCKED_FILM.testId).locator('[data-icon="icon_lock"]')).toHaveCount(0);
  await watcher.open(LOCKED_FILM);
});
