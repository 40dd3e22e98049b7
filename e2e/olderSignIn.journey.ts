import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect, test } from './journey';

test.use({ backOffice: 'Vrx7', signInService: 'Brelka' });

test('with the older sign-in service, too, a protected channel plays with a licence', async ({
  viewer,
  page,
  operator,
}) => {
  await viewer.arriveAtHome();
  await viewer.moveTo('tile_lumaro_legends', 'ArrowRight');
  await viewer.press(page.getByTestId('tile_lumaro_legends'));
  await viewer.expectPlaying();
  const licences = await operator.control.fetchRequests({ service: 'licences' });
  expect(new Set(licences.map(({ status }) => status))).toEqual(new Set([200]));
});

test('the older sign-in service keeps a PIN for purchases, which its owner changes', async ({ viewer, page }) => {
  await viewer.open();
  await viewer.signIn(DEMO_ACCOUNTS.family);
  // The others have parental control, with which purchases ask for another PIN.
  const sam = page.getByTestId('modal_profile_select').getByTestId('button_sam');
  await expect(sam).toBeVisible();
  while (!(await viewer.focused.and(sam).isVisible())) await viewer.moveFocus('ArrowRight');
  await viewer.press(sam);
  await viewer.expectHome();
  await viewer.chooseInMenu('settings');
  await viewer.moveTo('list_item_customer_number', 'ArrowDown');
  await viewer.press(viewer.focused);
  const change = viewer.focused.filter({ hasText: 'Change' });
  while (!(await change.isVisible())) await page.keyboard.press('ArrowDown');

  const changePin = async (present: string, next: string) => {
    await viewer.press(change);
    for (const [question, pin] of [
      [/current PIN/, present],
      [/new PIN/, next],
      [/once more/, next],
    ] as const) {
      await expect(page.getByRole('dialog')).toContainText(question);
      await viewer.enterPin(pin);
    }
    await expect(page.getByRole('dialog')).toContainText('Your new PIN is set');
    await page.keyboard.press('Enter');
  };
  await changePin('1234', '4321');
  await changePin('4321', '1234');
});
