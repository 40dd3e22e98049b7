import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect, test } from './journey';
import { readStorage } from './storage';

test('a wrong password is told, and the right one then leads on', { tag: '@everywhere' }, async ({ viewer, page }) => {
  await viewer.open();
  await viewer.signIn({ username: 'demo', password: 'guess' });

  await expect(page.getByTestId('login_error')).toBeVisible();

  await viewer.signIn();
  await viewer.expectHome();
});

test('the remote control alone reads the help and signs in, and Back closes its keyboard', async ({ viewer, page }) => {
  const username = page.getByTestId('input_username');
  await viewer.open();
  await expect(username).toHaveAttribute('data-focused', 'true');
  // The browser's own focus is what opens a television's keyboard.
  await expect(username.getByTestId('text_input')).not.toBeFocused();
  await viewer.chooseInMenu('settings', 'ArrowLeft');
  await expect(page.getByTestId('list_item_help')).toBeVisible();
  await viewer.goBack();
  await viewer.goBack();
  await expect(username).toHaveAttribute('data-focused', 'true');

  await viewer.press(username);
  await page.keyboard.type('demo');
  await viewer.goBack();
  await expect(username.getByTestId('text_input')).not.toBeFocused();
  await expect(username).toHaveAttribute('data-focused', 'true');

  // A look at the way to a new password, after an empty one was refused, leads back to its button.
  const signIn = page.getByTestId('screen_login').getByTestId('button_login');
  await viewer.moveTo('button_login', 'ArrowDown');
  await viewer.press(signIn);
  await expect(page.getByTestId('login_error')).toBeVisible();
  await viewer.moveFocus('ArrowDown');
  await viewer.press(page.getByTestId('button_forgot_credentials'));
  await expect(page.getByTestId('input_emailOrUsername')).toBeVisible();
  await viewer.goBack();
  await expect(page.getByTestId('button_forgot_credentials')).toHaveAttribute('data-focused', 'true');

  await viewer.moveTo('input_password', 'ArrowUp');
  await viewer.press(page.getByTestId('input_password'));
  await page.keyboard.type('demo');
  await viewer.moveFocus('ArrowDown');
  await viewer.press(signIn);
  await viewer.expectHome();
});

test('the sign-in outlives a restart, and its tokens are neither logged nor stored in the clear', async ({
  viewer,
  page,
}) => {
  const logged: string[] = [];
  page.on('console', (message) => logged.push(message.text()));
  const tokenAnswer = page.waitForResponse((response) => response.request().postData()?.includes('password') === true);
  await viewer.arriveAtHome();
  const { access_token, refresh_token } = await (await tokenAnswer).json();

  const everythingKept = JSON.stringify(await readStorage(page)) + logged.join();
  for (const secret of [access_token, refresh_token]) expect(everythingKept).not.toContain(secret);

  await viewer.open();
  await viewer.expectHome();
});

test('an expired token is renewed without the viewer noticing', async ({ viewer, operator }) => {
  await viewer.arriveAtHome();
  await operator.control.clearRequests();
  await operator.control.expireTokens('access');

  await viewer.press(viewer.focused);
  await viewer.expectPlaying();
  const tokenRequests = await operator.control.fetchRequests({ service: 'sign-in', pathIncludes: '/token' });
  expect(tokenRequests.filter(({ method }) => method === 'POST')).toMatchObject([{ status: 200 }]);
});

test('a session that the operator has ended leads back to signing in, as anybody', async ({
  viewer,
  page,
  operator,
}) => {
  await viewer.arriveAtHome();
  // The device knows the viewer's name once it has kept what the next start begins with.
  await expect.poll(async () => Object.keys(await readStorage(page)).join()).toContain('LastAnswers');
  await operator.control.expireTokens('accessAndRefresh');

  await viewer.open();
  await expect(page.getByTestId('screen_app_error').or(page.getByTestId('modal'))).toBeVisible();
  await viewer.press(viewer.focused);
  await expect(page.getByTestId('input_username').getByTestId('text_input')).toHaveValue('demo');
  await viewer.signIn(DEMO_ACCOUNTS.noa);

  await viewer.expectHome();
  await expect(page.locator('html')).toHaveAttribute('lang', 'he');
});

test('the next viewer finds nothing of the one who signed out', { tag: '@phone' }, async ({
  viewer,
  page,
  operator,
}) => {
  const { demo, noa } = DEMO_ACCOUNTS;
  const sent: string[] = [];
  page.on('request', (request) => sent.push(JSON.stringify([request.url(), request.headers(), request.postData()])));
  const tokenAnswer = page.waitForResponse((response) => response.request().postData()?.includes('password') === true);
  await viewer.open();
  await expect(page.getByTestId('screen_login')).toBeVisible();
  const untouched = await readStorage(page);

  await viewer.signIn(demo);
  await viewer.expectHome();
  await viewer.press(viewer.tiles.first());
  await viewer.expectPlaying();
  await viewer.goBack();
  await viewer.signOut();

  await expect(page.getByTestId('input_username').getByTestId('text_input')).toHaveValue('');
  // Kept beside the items: a random name for whoever owns them.
  const { 'zorvan/1': _, 'zorvan/BackOffice-lastHouseholdHasLimits': hasLimits, ...left } = await readStorage(page);
  expect(hasLimits).toContain('true');
  expect(Object.keys(untouched)).toEqual(expect.arrayContaining(Object.keys(left)));
  expect(JSON.stringify(left)).not.toMatch(new RegExp(`${demo.id}|${demo.username}|userLoggedIn`, 'i'));
  await expect
    .poll(() => operator.control.fetchRequests({ service: 'sign-in', pathIncludes: 'end' }))
    .toMatchObject([{ status: 200 }]);

  sent.length = 0;
  await viewer.signIn(noa);
  await viewer.expectHome();
  await expect(page.locator('html')).toHaveAttribute('lang', 'he');
  await expect(viewer.tiles.first()).toContainText(/[א-ת]/);
  await viewer.press(viewer.tiles.first());
  await viewer.expectPlaying();
  const { access_token, refresh_token } = await (await tokenAnswer).json();
  for (const trace of [access_token, refresh_token, demo.id]) expect(sent.join()).not.toContain(trace);
});

test('all tabs show whoever signed in last, and the form after a sign-out', async ({ viewer, page }) => {
  const { demo, noa } = DEMO_ACCOUNTS;
  await viewer.arriveAtHome(demo);
  let otherTab = await viewer.openTab();
  await otherTab.signOut();
  // Whoever closes the tab right after confirming has signed out all the same. No hand is faster than that.
  await page.waitForTimeout(500);
  await otherTab.close();
  otherTab = await viewer.openTab();
  for (const tab of [viewer, otherTab]) await tab.expectSignInForm();

  await viewer.signIn(noa);
  for (const tab of [viewer, otherTab]) {
    await tab.expectHome();
    await expect(tab.tiles.first()).toContainText(/[א-ת]/);
  }
});

test.describe('on webOS', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Web0S; Linux/SmartTV) AppleWebKit/537.36 Chrome/68.0.3440.106 Safari/537.36' });

  test('the viewer agrees once to the use of the device id, and Back signs out instead', async ({ viewer, page }) => {
    await viewer.open({ isDetected: true });
    await viewer.signIn();
    await expect(page.getByTestId('modal')).toBeVisible();
    await viewer.goBack();

    await viewer.signIn();
    await viewer.press(page.getByTestId('button_ok'));
    await viewer.expectHome();

    await page.reload();
    await viewer.expectHome();
  });
});

test('the questions of the sign-in service and of the operator come before the home screen', { tag: '@phone' }, async ({
  viewer,
  page,
}) => {
  const press = async (testID: string, ...keys: string[]) => {
    if (!viewer.usesTouch) for (const key of keys) await viewer.moveFocus(key);
    await viewer.press(page.getByTestId(testID));
  };
  await viewer.open();
  await viewer.signIn(DEMO_ACCOUNTS.steps);
  await press('choice_city flat');
  await press('choice_country house', 'ArrowDown');
  await press('button_next', 'ArrowDown');

  await press('choice_films');
  await press('choice_news', 'ArrowDown', 'ArrowDown');
  await press('button_next', 'ArrowDown');

  await page.getByTestId('input_login_step').getByTestId('text_input').fill('1234');
  await press('button_next', 'ArrowDown');

  await expect(page.getByTestId('popup_title')).toHaveText('Terms of use');
  await press('button_ok');
  await expect(page.getByTestId('popup_title')).toHaveText('News and offers');
  await press('button_cancel', 'ArrowRight');
  await expect(page.getByTestId('popup_title')).toHaveText('Programmes can change at short notice');
  await press('button_cancel', 'ArrowRight');
  await viewer.expectHome();

  // Each was asked once.
  await viewer.open();
  await viewer.expectHome();
});

test.describe('where guests are welcome', () => {
  test.use({ welcomesGuests: true });

  test('a child who signs its household out is none of them', async ({ viewer, page }) => {
    const browse = page.getByTestId('button_browse_without_account');
    await viewer.open();
    await expect(browse).toBeVisible();
    await viewer.signIn(DEMO_ACCOUNTS.family);
    await expect(page.getByTestId('modal_profile_select')).toBeVisible();
    await viewer.moveTo('button_logout', 'ArrowDown');
    await viewer.press(page.getByTestId('button_logout'));
    await viewer.expectSignInForm();
    await expect(browse).toBeHidden();
  });

  test('a guest looks around, comes back to the form and leaves it again, and signs in after a wrong password and an outage', {
    tag: '@everywhere',
  }, async ({ viewer, page, context }) => {
    await viewer.open();
    const browse = page.getByTestId('button_browse_without_account');
    if (viewer.usesTouch) await browse.tap();
    else await browse.click();
    await viewer.expectHome();

    await page.reload();
    await viewer.expectHome();

    // From a film, to which both Back and the sign-in lead.
    const film = page.getByTestId('screen_media_details');
    const signIn = film.getByTestId('button_signIn');
    const openForm = async () => {
      await expect(signIn).toBeVisible();
      while (!viewer.usesTouch && (await signIn.getAttribute('data-focused')) === null) {
        await page.keyboard.press('ArrowRight');
      }
      await viewer.press(signIn);
      await viewer.expectSignInForm();
    };
    if (!viewer.usesTouch) await viewer.moveFocus('ArrowDown');
    await viewer.press(
      viewer.usesTouch
        ? viewer
            .getRow('New films')
            .getByTestId(/^tile_/)
            .first()
        : viewer.focused,
    );
    await openForm();
    if (viewer.usesTouch) await page.getByTestId('screen_login').getByTestId('button_back').tap();
    else await viewer.goBack();
    await openForm();
    await viewer.signIn({ username: 'demo', password: 'mistyped' });
    await expect(page.getByTestId('screen_login').getByRole('alert')).toContainText('Wrong user name or password');
    await expect(film, 'the way back is still there').toBeAttached();
    // Nobody types faster. The popup's code comes in the first pause.
    await page.waitForTimeout(2000);
    await context.setOffline(true);
    await viewer.signIn();
    await expect(page.getByTestId('modal')).toBeVisible();
    await context.setOffline(false);
    await viewer.press(page.getByTestId('button_ok'));
    await expect(film).toBeVisible();
    await expect(signIn).toBeHidden();
    await page.reload();
    await viewer.expectHome();
    // A link to the form has nothing for whoever is signed in.
    await page.evaluate(() => location.assign('#credentials'));
    await viewer.expectHome();
  });
});
