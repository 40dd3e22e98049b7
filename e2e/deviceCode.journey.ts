import { createCanvas, loadImage } from '@napi-rs/canvas';
import type { Browser, Page } from '@playwright/test';
import jsQR from 'jsqr';
import { DEMO_ACCOUNTS } from '../operator/accounts';
import type { Operator } from '../operator/startOperator';
import { DEVICES } from './devices';
import { expect, test } from './journey';

// Browsers keep the password form: only a television's own platform signs in by code.
test.use({ userAgent: 'Mozilla/5.0 (Linux; VIDAA/6.0) AppleWebKit/537.36 Chrome/88.0 Safari/537.36' });

function offer(operator: Operator, AuthenticationType: 'QRCodeOnly' | 'CredentialsAndQRCode'): void {
  const settings = { SSOType: 'FeatureDefined', AuthenticationType, UserCodeAuthenticationEnabled: true };
  Object.assign(operator.deployOverride.Environment, settings);
}

/** Reads the code from the screen's pixels, as a phone's camera does. */
async function scan(page: Page): Promise<string> {
  const picture = await loadImage(await page.getByTestId('qr_code').screenshot());
  const canvas = createCanvas(picture.width, picture.height).getContext('2d');
  canvas.drawImage(picture, 0, 0);
  const code = jsQR(canvas.getImageData(0, 0, picture.width, picture.height).data, picture.width, picture.height);
  if (!code) throw new Error('The code cannot be read');
  return code.data;
}

async function decideOnPhone(browser: Browser, url: string, decision: 'approve' | 'deny', userCode?: string) {
  const phone = await browser.newPage();
  await phone.goto(url);
  if (userCode) await phone.getByLabel('Code').fill(userCode);
  await phone.getByLabel('User name').fill(DEMO_ACCOUNTS.demo.username);
  await phone.getByLabel('Password').fill(DEMO_ACCOUNTS.demo.password);
  await phone.locator(`button[value=${decision}]`).click();
  await expect(phone.getByRole('status')).toContainText(decision === 'approve' ? 'is signed in' : 'not signed in');
  await phone.close();
}

test('a code approved on a phone signs the television in, which then renews its tokens and signs out', async ({
  viewer,
  page,
  browser,
  operator,
}) => {
  const countAnswered = async (pathIncludes: string) => {
    const requests = await operator.control.fetchRequests({ service: 'sign-in', pathIncludes });
    return requests.filter(({ method, status = 500 }) => method === 'POST' && status < 300).length;
  };
  offer(operator, 'QRCodeOnly');
  await viewer.open({ isDetected: true });
  await expect(page.getByTestId('login_poster')).toBeVisible();
  const firstCode = await scan(page);
  await decideOnPhone(browser, firstCode, 'approve');
  await viewer.expectHome();

  await operator.control.clearRequests();
  await operator.control.expireTokens('access');
  await viewer.press(viewer.focused);
  await viewer.expectPlaying();
  expect(await countAnswered('/token')).toBe(1);

  await viewer.open({ isDetected: true });
  await viewer.signOut();
  expect(await scan(page)).not.toBe(firstCode);
  expect(await countAnswered('end')).toBe(1);
  await viewer.open({ isDetected: true });
  await expect(page.getByTestId('qr_code')).toBeVisible();
});

test('a code that cannot be had, expires, is refused or meets a broken service gives way to a new one', async ({
  viewer,
  page,
  browser,
  operator,
}) => {
  const askForNewCode = async () => {
    await expect(page.getByTestId('button_refresh')).toBeVisible();
    await expect(page.getByTestId('qr_code')).toHaveCount(0);
    await operator.control.clearTroubles();
    await viewer.press(page.getByTestId('button_refresh'));
    return scan(page);
  };
  const breakSignIn = () => operator.control.cause({ kind: 'status', status: 500, service: 'sign-in' });
  offer(operator, 'QRCodeOnly');
  await page.clock.install();
  await breakSignIn();
  await viewer.open({ isDetected: true });
  await askForNewCode();

  await operator.control.expireDeviceCodes();
  await decideOnPhone(browser, await askForNewCode(), 'deny');
  await askForNewCode();

  await breakSignIn();
  // A service in trouble is spared for a minute.
  await expect(page.getByTestId('text_cooldown')).toBeVisible();
  await page.clock.fastForward('01:01');
  await decideOnPhone(browser, await askForNewCode(), 'approve');
  await viewer.expectHome();
});

test('beside the form a code can be typed elsewhere, also after a wrong password', async ({
  viewer,
  page,
  browser,
  operator,
}) => {
  offer(operator, 'CredentialsAndQRCode');
  await viewer.open({ isDetected: true });
  await expect(page.getByTestId('qr_code')).toBeVisible();
  await viewer.signIn({ username: 'demo', password: 'guess' });
  await expect(page.getByTestId('login_error')).toBeVisible();

  await viewer.moveFocus('ArrowRight');
  await viewer.press(page.getByTestId('button_refresh'));
  await expect(page.getByTestId('qr_code')).toBeVisible();
  const address = await page.getByTestId('text_verification_uri').innerText();
  await decideOnPhone(browser, `http://${address}`, 'approve', await page.getByTestId('text_user_code').innerText());
  await viewer.expectHome();
});

test('a code is typed into the application on a phone, which stays as it was', async ({
  viewer,
  page,
  browser,
  operator,
}) => {
  offer(operator, 'CredentialsAndQRCode');
  await viewer.open({ isDetected: true });
  const code = await page.getByTestId('text_user_code').innerText();
  const phone = await browser.newPage(DEVICES.phone.browser);
  const form = phone.getByTestId('screen_credentials');
  const type = (field: string, text: string) => form.getByTestId(field).getByTestId('text_input').fill(text);
  await phone.goto(`${new URL(page.url()).origin}/?device=phone#device`);
  await type('input_userCode', 'AAAA-AAAA');
  await type('input_username', DEMO_ACCOUNTS.demo.username);
  await type('input_password', DEMO_ACCOUNTS.demo.password);
  await form.getByTestId('button_login').tap();
  await expect(form.getByTestId('login_error')).toBeVisible();

  await type('input_userCode', code);
  await form.getByTestId('button_login').tap();
  await viewer.expectHome();
  await form.getByTestId('button_back').tap();
  await expect(phone.getByTestId('screen_login')).toBeVisible();
  await phone.close();
});
