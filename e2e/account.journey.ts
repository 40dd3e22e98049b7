import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import type { Viewer } from './viewer';

/** Begins at the first of them. The return key of the keyboard leads on. */
async function fillIn(page: Page, viewer: Viewer, entries: Readonly<Record<string, string>>): Promise<void> {
  const [first = ''] = Object.keys(entries);
  await viewer.press(page.getByTestId(`input_${first}`));
  for (const [code, text] of Object.entries(entries)) {
    await expect(page.getByTestId(`input_${code}`).getByTestId('text_input')).toBeFocused();
    await page.keyboard.type(text);
    await page.keyboard.press('Enter');
  }
}

test('someone new gets an account, and from there to the home screen', { tag: '@phone' }, async ({ viewer, page }) => {
  const inputOf = (code: string) => page.getByTestId(`input_${code}`).getByTestId('text_input');
  await viewer.open({ hash: '#registration' });
  await fillIn(page, viewer, { email: 'dana@example.com', password: 'long-secret', confirmPassword: 'long-secre' });
  await viewer.press(page.getByTestId('switch_zorvan-eula'));
  if (!viewer.usesTouch) await viewer.moveFocus('ArrowDown');
  await viewer.press(page.getByTestId('button_next'));
  await expect(page.getByTestId('input_error_confirmPassword')).toBeVisible();
  await inputOf('confirmPassword').fill('long-secret');
  await page.keyboard.press('Enter');

  await fillIn(page, viewer, { firstName: 'Dana', surname: 'Levi' });
  await fillIn(page, viewer, { city: 'Haifa' });
  // The first one ends the typing.
  await viewer.goBack();
  await viewer.goBack();
  await expect(inputOf('surname')).toHaveValue('Levi');
  await viewer.press(page.getByTestId('input_firstName'));
  await page.keyboard.press('Enter');
  await expect(inputOf('city')).toHaveValue('Haifa');
  await fillIn(page, viewer, { postalCode: '31000', householdSize: '4' });

  await viewer.press(page.getByTestId('button_stage_result'));
  await viewer.expectHome();
});

test('a forgotten password is replaced by the link in a mail', { tag: '@phone' }, async ({
  viewer,
  page,
  operator,
}) => {
  await viewer.open({ hash: '#password-reset-trigger' });
  await fillIn(page, viewer, { emailOrUsername: 'demo@example.com' });
  await expect(page.getByText('We have sent you an e-mail')).toBeVisible();

  const [mail] = await operator.control.fetchMail();
  await page.goto('about:blank');
  await viewer.open({ hash: `#password-reset?token=${mail?.secret}` });
  await fillIn(page, viewer, { password1: 'long-secret', password2: 'long-secret' });
  await viewer.press(page.getByTestId('button_stage_result'));
  await viewer.signIn({ username: 'demo', password: 'long-secret' });
  await viewer.expectHome();
});
