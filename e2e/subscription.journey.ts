import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect, test } from './journey';

test.use({ paymentMethods: ['stripe'] });

test('an account whose subscription has run out chooses a plan by remote control, pays, and comes home', async ({
  viewer,
  page,
  operator,
}) => {
  await viewer.open();
  await viewer.signIn(DEMO_ACCOUNTS.lapsed);
  await viewer.press(page.getByTestId('button_continue'));
  await expect(page.getByTestId('button_1')).toBeFocused();
  await page.keyboard.type('1234');
  await viewer.press(page.getByTestId('button_purchase'));
  const dialog = page.getByTestId('modal');
  const firstTile = dialog.locator('[data-index="0"]');
  await expect(firstTile).toBeFocused();
  // Past the currencies.
  for (const key of ['ArrowRight', 'Enter', 'ArrowDown', 'ArrowDown']) await page.keyboard.press(key);
  await viewer.press(page.getByTestId('button_ok'));
  await expect(page.getByTestId('button_ok')).toHaveText('Pay €179.90');
  await expect(firstTile).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await viewer.press(page.getByTestId('button_ok'));
  // Neither of them may end or repeat the payment.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Enter');
  await expect(dialog).toContainText('Your subscription has started');
  await page.keyboard.press('Enter');
  await viewer.expectHome();
  const orders = (await operator.control.fetchOrders()).filter(({ username }) => username === 'lapsed');
  expect(orders.slice(1)).toMatchObject([{ state: 'DELIVERED', paymentCount: 1 }]);
});

test('a provider’s page that was left unpaid bars nobody from paying there with a new card', {
  tag: '@only-phone',
}, async ({ viewer, page, operator }) => {
  const openPage = async () => {
    await page.getByTestId('button_purchase').tap();
    await page.getByRole('button', { name: 'Next' }).tap();
    await page.getByRole('button', { name: 'Pay with another card' }).tap();
  };
  await viewer.open();
  await viewer.signIn(DEMO_ACCOUNTS.lapsed);
  await page.getByTestId('button_continue').tap();
  await viewer.enterPin();
  await openPage();
  await page.getByText('Cancel').tap();
  await openPage();
  // The money is there only once the application is: where it was there first, nothing would lead home.
  const card = { number: '4000000000000200', expiry: '1230', cvc: '123' };
  for (const [name, value] of Object.entries(card)) await page.locator(`[name=${name}]`).fill(value);
  await page.getByText('Pay €17.99').tap();
  await expect(page.getByRole('heading', { name: 'Subscriptions' })).toBeVisible();
  await operator.control.moveOrders('DELIVERED');
  await viewer.expectHome();
  const orders = (await operator.control.fetchOrders()).filter(({ username }) => username === 'lapsed');
  expect(orders.slice(1)).toMatchObject([{ state: 'CANCELED' }, { state: 'DELIVERED', paymentCount: 1 }]);
});
