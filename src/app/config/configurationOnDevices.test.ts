/*
 * Checks settings that hang on the device as well as on the operator's layer: sign-in, purchases,
 * restored subscriptions, store addresses and the advertising identifier. Each case goes through
 * configureOn, which picks the platform, fills in the build's features, applies a layer and
 * answers a new Configuration, whose getters are then read. The modules under test are imported
 * inside that function, after the platform is set, because the getters use flags such as isWeb and
 * isApple as plain constants.
 */
import { describe, expect, it, vi } from 'vitest';
import type { AppConfig, PlatformFeatures } from '../../platform/appConfig';
import { AuthenticationType, PurchaseFlowType } from '../../platform/appConfig';
import { BuildPlatform } from '../../platform/buildPlatform';
import { onDevice } from '../../testing/onDevice';
import type { ConfigLayer } from './layers';

const { Android, AndroidTV, AndroidLauncher, AmazonFireTV, IOS, TVOS, Web, STBBrowser, Tizen } = BuildPlatform;

async function configureOn(platform: BuildPlatform, layer: ConfigLayer, platforms: AppConfig['platforms'] = {}) {
  await onDevice(platform);
  // Object.assign is shallow: a platform named here has its whole entry replaced, and the others
  // keep theirs.
  Object.assign((await import('../../platform/appConfig')).appConfig.platforms, platforms);
  (await import('./ZVFF')).zvffConfig.applyConfig(layer);
  return new (await import('./Configuration')).Configuration();
}

describe('the way of signing in', () => {
  it.each([
    { on: Tizen, configured: 'QRCodeOnly', is: 'QRCodeOnly' },
    { on: AndroidTV, configured: 'CredentialsAndQRCode', is: 'CredentialsAndQRCode' },
    { on: AndroidTV, configured: 'SerialNumber', is: 'CredentialsOnly' },
    { on: Android, configured: 'QRCodeOnly', is: 'CredentialsOnly' },
    { on: STBBrowser, configured: 'QRCodeOnly', is: 'CredentialsOnly' },
    { on: Web, configured: 'CredentialsOnly', built: 'QRCodeOnly', is: 'QRCodeOnly' },
  ])('is $is on $on when the operator says $configured', async ({ on, configured, built, is }) => {
    // Stubbed before configureOn imports anything, so that a value read while a module loads is
    // the stubbed one too.
    vi.stubEnv('VITE_BROWSER_AUTHENTICATION', built);
    const configuration = await configureOn(on, { Environment: { AuthenticationType: configured } });
    expect(configuration.authenticationType).toBe(is);
  });

  // The type includes a code in both rows, so the scheme alone decides the outcome.
  it.each([
    { SSOType: 'FeatureDefined', isOffered: true },
    { SSOType: 'Kelvora', isOffered: false },
  ])('offers a code with the scheme $SSOType: $isOffered', async ({ SSOType, isOffered }) => {
    const Environment = { SSOType, AuthenticationType: 'CredentialsAndQRCode' };
    expect((await configureOn(Tizen, { Environment })).qrCodeAuthenticationEnabled).toBe(isOffered);
  });

  it('has neither sign-out nor guests on a device that signs in by its serial number', async () => {
    const configuration = await configureOn(
      AndroidLauncher,
      { Environment: { SSOType: 'Kelvora' }, GuestBrowsing: { GuestBrowsingEnabled: true } },
      { [AndroidLauncher]: { features: { Authentication: AuthenticationType.SerialNumber } } },
    );
    // With the back office agreeing to everything, the key on and a scheme that allows guests,
    // only the sign-in by serial number is left to turn guests away.
    configuration.isFeatureBOSupported = () => true;
    expect([configuration.isLogoutEnabled, configuration.isGuestBrowsingEnabled]).toEqual([false, false]);
  });
});

// The operator's key is on in each row, so purchasesSupported turns on the flow type alone, which
// has to differ from Disabled.
it.each([
  { on: Web, built: undefined, isSelling: true },
  { on: BuildPlatform.PhoneBrowser, built: undefined, isSelling: true },
  { on: Web, built: 'Disabled', isSelling: false },
  { on: AndroidTV, built: undefined, isSelling: false },
])('sells on $on where the operator does, in a build for $built: $isSelling', async ({ on, built, isSelling }) => {
  vi.stubEnv('VITE_BROWSER_PURCHASE', built);
  const configuration = await configureOn(on, { Purchases: { VodPurchasesEnabled: true } });
  expect(configuration.purchasesSupported).toBe(isSelling);
});

const SELLS: PlatformFeatures = { Purchase: PurchaseFlowType.Full, PaymentMethods: ['stripe', 'googleplay'] };

it.each([
  { on: AndroidTV, features: SELLS, by: ['IAPPlatforms', 'All'] },
  { on: AndroidTV, features: { ...SELLS, Purchase: PurchaseFlowType.Message }, by: [] },
  { on: AndroidTV, features: { ...SELLS, PaymentMethods: ['stripe'] }, by: [] },
  { on: AndroidLauncher, features: SELLS, by: ['NonIAPPlatforms', 'All'] },
  { on: Web, features: {}, by: [] },
])('restores subscriptions of a store on $on under $by (case %#)', async ({ on, features, by }) => {
  // AndroidTV gets the features in each case, so that AndroidLauncher, without a store of its own,
  // still finds one on another platform. In the last case the features are empty for both, and
  // nothing is left to restore.
  const configuration = await configureOn(on, {}, { [AndroidTV]: { features }, [on]: { features } });
  const { zvffConfig } = await import('./ZVFF');
  // One configuration serves all five values, which works because the getter reads the tree anew
  // each time. "None" and "Unheard" both end in its default branch.
  const restoring = ['IAPPlatforms', 'NonIAPPlatforms', 'All', 'None', 'Unheard'].filter((EnabledPlatforms) => {
    zvffConfig.applyConfig({ Subscriptions: { ExternalSubscriptionRestore: { EnabledPlatforms } } });
    return configuration.externalSubscriptionRestoreEnabled;
  });
  expect(restoring).toEqual(by);
});

it.each([
  { on: AmazonFireTV, update: 'fire', mayIdentify: true },
  { on: IOS, update: 'ios', mayIdentify: true },
  { on: TVOS, update: '', mayIdentify: false },
  { on: Web, update: '', mayIdentify: true },
])('knows the store and the rule on tracking of $on', async ({ on, update, mayIdentify }) => {
  const configuration = await configureOn(
    on,
    {
      Environment: {
        AppStoreURIs: { AmazonFireTVAppStoreURI: 'fire', AndroidtvAppStoreURI: 'tv', iOSAppStoreURI: 'ios' },
      },
      UI: { AppStoreRedirectionBanner: { AmazonAppStoreURI: 'for browsers', AppleAppStoreURI: 'for browsers' } },
      Advertising: { EnabledIFA: true },
    },
    { [IOS]: { features: { EnabledAppTrackingTransparency: true } } },
  );
  // "for browsers" may turn up in neither address on these four devices. TVOS gets no features
  // here, so its identifier is refused although the operator's key is on; IOS has the feature and
  // may identify.
  const { updateAppStoreUri, AppStoreURI, ifaEnabled } = configuration;
  expect([updateAppStoreUri, AppStoreURI, ifaEnabled]).toEqual([update, '', mayIdentify]);
});
