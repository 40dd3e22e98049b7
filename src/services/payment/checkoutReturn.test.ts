import { afterEach, expect, it, vi } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { BuildPlatform } from '../../platform/buildPlatform';
import { failure } from '../../testing/failure';
import { onDevice } from '../../testing/onDevice';

async function showing(href: string, platform = BuildPlatform.Web) {
  const { storage } = await onDevice(platform);
  const { bindFakeMiddleware } = await import('../../testing/fakeMiddleware');
  const checkout = { ...(await import('./checkoutReturn')), ...(await import('./checkoutDeviceToken')) };
  vi.stubGlobal('location', new URL(href));
  return { ...checkout, storage, bindFakeMiddleware };
}

afterEach(() => void vi.unstubAllGlobals());

it.each([
  ['https://tv.test/app', 'https://tv.test/app/#/?orderId=7'],
  ['https://tv.test/#/settings/plans/?language=he', 'https://tv.test/#/settings/plans?language=he&orderId=7'],
  ['https://tv.test/#plans?orderId=1&next=a=b', 'https://tv.test/#/plans?orderId=7&next=a=b'],
  ['https://tv.test/#/search?q=a%26checkoutStatus%3Dx', 'https://tv.test/#/search?q=a%26checkoutStatus%3Dx&orderId=7'],
  ['https://tv.test/?from=mail#/plans', 'https://tv.test/?from=mail#/plans?orderId=7'],
])('a payment that starts at %s returns to %s', async (href, expected) => {
  const { getPaymentReturnUrl } = await showing(href);
  expect(getPaymentReturnUrl({ orderId: 7 })).toBe(expected);
});

it.each([
  { isInitialized: true, params: '' },
  { isInitialized: false, params: '?isWayHome=true' },
])(
  'returns to the named screen, and on home where the account could not watch: $params',
  async ({ isInitialized, params }) => {
    const { getPaymentReturnUrl, bindFakeMiddleware } = await showing(
      'https://tv.test/?device=phone#/plans?language=he',
    );
    bindFakeMiddleware({ isInitialized });
    const address = getPaymentReturnUrl({}, AppRoutes.SettingsSubscriptions);
    expect(address).toBe(`https://tv.test/?device=phone#/settings-subscriptions${params}`);
  },
);

it('has no address to return to on a television', async () => {
  const { getPaymentReturnUrl } = await showing('https://tv.test/', BuildPlatform.Tizen);
  expect(getPaymentReturnUrl({ orderId: 7 })).toBe('');
});

it.each([
  ['https://tv.test/', 'https://tv.test/#/?'],
  ['https://tv.test/#/plans?language=he', 'https://tv.test/#/plans?language=he&'],
])('a hosted checkout returns to %s with the token that this device keeps', async (returnUrl, start) => {
  const checkout = await showing('https://tv.test/');
  const { successUrl, cancelUrl } = await checkout.createStripeCheckoutPaymentMethod(returnUrl);
  const token = successUrl?.slice(-10);
  expect([successUrl, cancelUrl]).toEqual(
    ['success', 'cancel'].map(
      (status) =>
        `${start}checkoutSessionId={CHECKOUT_SESSION_ID}&checkoutStatus=${status}&checkoutDeviceToken=${token}`,
    ),
  );
  expect(await checkout.takeOwnCheckout({ checkoutDeviceToken: token })).toBe(true);
});

it('leaves for no checkout whose token the browser keeps in memory alone', async () => {
  const { storage, ...checkout } = await showing('https://tv.test/');
  Object.assign(storage, { fetchSharedItem: async () => undefined });
  await expect(checkout.createStripeCheckoutPaymentMethod('https://tv.test/')).rejects.toMatchObject(
    failure('PaymentReturnNotStored'),
  );
});
