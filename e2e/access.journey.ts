/*
 * Walks through the application as a viewer would and has axe check the screens on the way. The
 * first test goes through sign-in, a film and its purchase, the episodes of a series, the screens
 * of the menu and the player. The second looks at a subscription and its payment form with another
 * provider. The third uses nothing but the keyboard, from signing in through buying and playing a
 * film to switching to another channel. The checks are polled, so a screen gets time to settle
 * before its faults count.
 */
import type { Locator, Page } from '@playwright/test';
import axe from 'axe-core';
import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect, test } from './journey';

test.use({ paymentMethods: ['stripe'] });

/** What keeps somebody from using what is in sight, as far as a tool can tell. */
async function findFaults(page: Page): Promise<string[]> {
  // Moves by hash keep the document and its `window`, so axe is injected only once for each load
  // of the page.
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  const { violations } = await page.evaluate(() =>
    (window as unknown as { axe: typeof axe }).axe.run({ resultTypes: ['violations'] }),
  );
  // One line for each element: a rule that two elements break gives two.
  return violations.flatMap(({ id, nodes }) => nodes.map(({ target, html }) => `${id}: ${target} ${html}`));
}

test('everybody can use the main screens', { tag: '@everywhere' }, async ({ viewer, page }) => {
  // What is still fading in is too pale for a moment.
  const expectUsable = (name: string) => expect.soft.poll(() => findFaults(page), { message: name }).toEqual([]);
  const open = (link: string) => page.evaluate((hash) => location.assign(hash), link);

  await viewer.open();
  await viewer.expectSignInForm();
  // The expectation is soft: faults here fail the test in the end, but the screens after this one
  // are still checked.
  await expectUsable('sign-in');
  await viewer.signIn();
  await viewer.expectHome();
  await expectUsable('home');

  await open('#asset?id=film-to-rent&type=Title');
  await expect(page.getByTestId('button_rent')).toBeVisible();
  await expectUsable('film');
  await viewer.press(page.getByTestId('button_rent'));
  await expect(page.frameLocator('iframe[title=Card]').locator('[name=number]')).toBeVisible();
  await expectUsable('purchase');
  // A desktop browser may have the focus in the provider's frame, from which no key comes back.
  await page.getByTestId('button_cancel').click();
  // Back has to wait until the dialog is gone, or it might be spent on the dialog instead of
  // leaving the film.
  await expect(page.getByRole('dialog')).toBeHidden();
  await viewer.goBack();

  await open('#asset?id=series-short&type=Series');
  const episodes = page.getByTestId(viewer.usesTouch ? 'button_episode_menu' : 'button_seasons').first();
  await expect(episodes).toBeVisible();
  await viewer.moveTo('button_seasons', 'ArrowRight');
  await viewer.press(episodes);
  await expect(page.getByRole('dialog')).toContainText(viewer.usesTouch ? 'More info' : 'Morning');
  await expectUsable('episodes');
  await viewer.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  // The first Back closed the dialog, and this one leaves the series.
  await viewer.goBack();

  // The menu entry, the end of the screen's test id, and the arrow key handed to `chooseInMenu`.
  // Live TV has to stay last, because what follows the loop expects it to be playing.
  for (const [entry, screen, way] of [
    ['films_and_series', 'vod', 'ArrowRight'],
    ['search', 'search', 'ArrowRight'],
    ['watch_list', 'watchlist', 'ArrowRight'],
    ['settings', 'settings', 'ArrowRight'],
    ['guide', 'epg', 'ArrowLeft'],
    ['live_tv', 'zapper', 'ArrowLeft'],
  ] as const) {
    await viewer.chooseInMenu(entry, way);
    await expect(page.getByTestId(`screen_${screen}`)).toBeInViewport();
    await expectUsable(entry);
    // There, Back leads to its buttons before it leads to the menu.
    if (entry === 'guide' && !viewer.usesTouch) await viewer.goBack();
  }
  await viewer.expectPlaying();
  // The controls have to be called up before their button can be seen, by a tap or by Enter.
  if (viewer.usesTouch) await page.getByTestId('player_surface').tap();
  else await page.keyboard.press('Enter');
  await expect(page.getByTestId('button_play_pause')).toBeVisible();
  await expectUsable('controls');
});

test.describe('with a provider’s own form', () => {
  test.use({ paymentMethods: ['adyen'] });

  test('everybody can see to their subscription, and to how it is paid', { tag: '@phone' }, async ({
    viewer,
    page,
  }) => {
    const change = page.getByTestId('button_changePaymentMethod');
    await viewer.arriveAtHome();
    await page.evaluate(() => location.assign('#settings-subscriptions'));
    await viewer.enterPin();
    await expect(change).toBeVisible();
    await expect.poll(() => findFaults(page)).toEqual([]);
    await viewer.press(change);
    // Waits for all three frames of the provider, so that the check after it meets the form and
    // not its empty place.
    await expect(page.getByTestId('provider_fields').locator('iframe')).toHaveCount(3);
    await expect.poll(() => findFaults(page)).toEqual([]);
  });
});

test.describe('with a banner at home', () => {
  test.use({ hasHeroBannerAtHome: true });

  test('by keys alone somebody chooses an offer of a film on a phone, plays it, and hears of another channel', {
    tag: '@only-phone',
  }, async ({ viewer, page }) => {
    const button = (name: string | RegExp) => page.getByRole('button', { name });
    // Presses `key` until `target` has the focus, and not at all if it has it already.
    const go = async (key: string, target: Locator) => {
      while (!(await target.evaluate((element) => element === document.activeElement))) {
        // Remembers the focused element, so that the wait below can tell when the press has taken
        // effect. Without that wait a slow move could draw a second press, which goes past the
        // target.
        const before = await page.evaluateHandle(() => document.activeElement);
        await page.keyboard.press(key);
        // Beyond the last stop, the Tab key leaves the page for a moment.
        if (key === 'Tab') continue;
        await expect.poll(() => before.evaluate((element) => element !== document.activeElement)).toBe(true);
      }
    };
    const press = () => page.keyboard.press('Enter');

    await viewer.open();
    await viewer.expectSignInForm();
    await go('Tab', page.getByRole('textbox', { name: 'User name' }));
    await page.keyboard.type(DEMO_ACCOUNTS.demo.username);
    await go('Tab', page.getByRole('textbox', { name: 'Password' }));
    await page.keyboard.type(DEMO_ACCOUNTS.demo.password);
    await press();
    await viewer.expectHome();
    await expect.poll(() => findFaults(page)).toEqual([]);

    // It comes after the rows, and the arrows go by another way without it.
    await expect(button('Show all').first()).toBeVisible();
    // The Tab key would come past sixty channels first.
    await go('ArrowDown', button(/^The Borrowed Summer/));
    await go('ArrowRight', button(/^Seven Ways Home/));
    await press();
    await expect(page.getByRole('heading', { name: 'Seven Ways Home' })).toBeFocused();
    await go('ArrowDown', button(/^Buy/));
    await press();
    const dialog = page.getByRole('dialog');
    // The focus has to be in the dialog before Tab is pressed, so that the search for the offer
    // starts from there.
    await expect(dialog).toBeFocused();
    await go('Tab', dialog.getByRole('button', { name: /€11.99/ }));
    await press();
    // Not past the other offers, each of which is chosen while it is the only one in sight.
    await go('Tab', dialog.getByRole('button', { name: 'OK' }));
    await press();
    // While the focus is inside a frame, the page's `document.activeElement` is the frame element,
    // so `go` can stop here and the typing reaches the field within.
    await go('Tab', page.locator('iframe[title=Card]'));
    await page.keyboard.type('42424242424242421230123');
    // Tab may pass further stops inside the frame, during which the page's active element stays
    // the same. `go` copes with that because it doesn't wait for a change after Tab.
    await go('Tab', button('Buy for €11.99'));
    await press();
    await expect(dialog).toContainText('is yours');
    await go('Tab', dialog.getByRole('button', { name: 'Close' }));
    await press();
    await go('Tab', button(/^Watch$/));
    await press();

    await go('Tab', button('Show controls'));
    await press();
    await go('Tab', button('Pause'));
    await press();
    await expect(button('Play')).toBeVisible();

    await page.keyboard.press('Escape');
    await go('Tab', page.getByRole('tab', { name: 'Live TV' }));
    await press();
    await go('Tab', button('Meridel News'));
    await press();
    await expect(page.getByRole('status').filter({ hasText: '3 Meridel News' })).toBeVisible();
    await expect(button('Meridel News')).toHaveAttribute('aria-current', 'true');
  });
});
