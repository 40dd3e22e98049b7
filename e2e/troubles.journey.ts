import type { Page } from '@playwright/test';
import type { Fault, RequestSelector } from '../operator/trouble/trouble';
import { expect, test } from './journey';

const FAULTS: Record<string, Fault> = {
  'is down': { kind: 'refuse' },
  'answers broken JSON': { kind: 'brokenJson' },
  'drops in the middle of an answer': { kind: 'drop' },
  'answers 500': { kind: 'status', status: 500 },
};

const STEPS: Record<string, RequestSelector> = {
  'the sign-in service': { service: 'sign-in' },
  'the account': { service: 'accounts' },
  'the home page': { service: 'cms', endpoint: 'getPage' },
};

/** The application tries again by itself after 1.5 s or more, which would race the button and hide a dead one. */
async function holdAutomaticRetries(page: Page): Promise<void> {
  await page.addInitScript(`{
    const wait = setTimeout;
    setTimeout = (task, ms, ...values) => (ms >= 1500 ? 0 : wait(task, ms, ...values));
  }`);
}

for (const [trouble, fault] of Object.entries(FAULTS)) {
  test(`an operator that ${trouble} at the first start is told`, { tag: '@phone' }, async ({
    viewer,
    page,
    operator,
  }) => {
    await holdAutomaticRetries(page);
    await operator.control.cause({ ...fault, service: 'all' });
    await viewer.open();
    await expect(page.getByTestId('screen_app_error'), "the error's number").toContainText(/\d{3}/);

    await operator.control.clearTroubles();
    await viewer.press(page.getByTestId('button_retry'));
    await expect(page.getByTestId('screen_login')).toBeVisible();
  });

  test(`an operator that ${trouble} at any later step is told, and signs nobody out`, async ({
    viewer,
    page,
    operator,
  }) => {
    await viewer.arriveAtHome();
    await holdAutomaticRetries(page);
    const message = page.getByTestId('screen_app_error').or(page.getByTestId('home_notice'));

    for (const [step, selector] of Object.entries(STEPS)) {
      await test.step(step, async () => {
        await operator.control.cause({ ...fault, ...selector });
        await viewer.open();
        await expect(message.getByTestId('popup_message_1')).toContainText(/\w+ \w+/);

        await operator.control.clearTroubles();
        await viewer.press(page.getByTestId('button_retry'));
        await viewer.expectHome();
      });
    }
  });
}

test('the sign-in form tells each trouble, and keeps what was typed', { tag: '@phone' }, async ({
  viewer,
  page,
  operator,
}) => {
  // Held sideways, a phone has room for only a part of the form.
  if (viewer.usesTouch) await page.setViewportSize({ width: 844, height: 390 });
  const popup = page.getByTestId('modal');
  const message = popup.or(page.getByTestId('login_error'));

  for (const [trouble, fault] of Object.entries(FAULTS)) {
    await test.step(trouble, async () => {
      await viewer.open();
      await expect(page.getByTestId('screen_login')).toBeVisible();
      await operator.control.cause({ ...fault, service: 'sign-in' });
      await viewer.signIn();
      await expect(message).toContainText(/try again/i);
      await expect(message).toBeInViewport({ ratio: 0.9 });

      await operator.control.clearTroubles();
      await viewer.press(page.getByTestId((await popup.isVisible()) ? 'button_ok' : 'button_login'));
      await viewer.expectHome();
      await viewer.forgetEverything();
    });
  }
});

test('the application goes on by itself when the operator is back', async ({ viewer, page, operator }) => {
  await viewer.arriveAtHome();
  await operator.control.cause({ kind: 'refuse', service: 'all' });
  await viewer.open();
  await expect(page.getByTestId('screen_app_error')).toBeVisible();

  await operator.control.clearTroubles();
  await viewer.expectHome();
});

test('an operator that never answers is told, at the start and at the sign-in', async ({ viewer, page, operator }) => {
  const leadOn = async () => {
    await expect(page.getByRole('status')).toContainText(/longer than usual|יותר מהרגיל/);
    const restarted = page.waitForEvent('framenavigated');
    await viewer.press(page.getByTestId('button_retry'));
    // Not sooner: the sign-in that hangs would succeed before the page is left.
    await restarted;
    await operator.control.clearTroubles();
    await expect(page.getByTestId('screen_login')).toBeVisible();
  };
  await operator.control.cause({ kind: 'hang', service: 'all' });
  await viewer.open();
  await leadOn();

  await operator.control.cause({ kind: 'hang', service: 'sign-in' });
  await viewer.signIn();
  await leadOn();
});

test('a stream that breaks off is told, and plays again', { tag: '@phone' }, async ({ viewer, page, operator }) => {
  await viewer.arriveAtHome();
  await viewer.press(viewer.tiles.first());
  await viewer.expectPlaying();

  await operator.control.cause({ kind: 'refuse', service: 'all' });
  await expect(page.getByTestId('button_retry')).toBeVisible({ timeout: 45_000 });

  await operator.control.clearTroubles();
  await viewer.press(page.getByTestId('button_retry'));
  await viewer.expectPlaying();
});

test('scripts that do not arrive leave a message and a way on', async ({ viewer, page }) => {
  await page.route('**/assets/*.js', (route) => route.abort());
  await viewer.open();
  await expect(page.getByRole('alert')).toBeVisible();

  await page.unrouteAll();
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('screen_login')).toBeVisible();
});

test('channels that are out of reach at the start are told when one is chosen, and play when they are back', async ({
  viewer,
  page,
  operator,
}) => {
  await operator.control.cause({ kind: 'refuse', service: 'catalogue' });
  await viewer.arriveAtHome();
  await viewer.press(viewer.focused);
  await expect(page.getByTestId('button_retry')).toBeVisible();

  await operator.control.clearTroubles();
  await viewer.expectPlaying();
});
