import { notSupported } from '../../../core/errors';
import { fieldsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { AuthenticationType } from '../../../platform/appConfig';
import { asyncStorage, createLocalSettings } from '../../../platform/asyncStorage';
// Every start builds it, and it is smaller than the request that would fetch it.
import { AnonymousSSOAdapter } from './anonymous/AnonymousSSOAdapter';
import type { SSOAdapter } from './SSOAdapter';

const TAG = 'SSOFactory';
const SETTING = 'SSOFactoryConfigurationData';

const localSettings = createLocalSettings(() => `${TAG}_`);

/** Loads the code of the configured way of signing in only. */
export class SSOFactory {
  static async isAnonymousAccount(): Promise<boolean> {
    const text = await localSettings.get(SETTING);
    try {
      return Boolean(fieldsOf(JSON.parse(text ?? '{}')).isAnonymousAccount);
    } catch {
      return false;
    }
  }

  static setAnonymousAccount(): Promise<void> {
    asyncStorage.replaceOwner();
    return localSettings.set(SETTING, JSON.stringify({ isAnonymousAccount: true }));
  }

  static clearAnonymousAccount(): Promise<void> {
    return localSettings.remove(SETTING);
  }

  static async createSSOAdapter(isAnonymous: boolean, isReceiver = false): Promise<SSOAdapter> {
    if (isAnonymous) return new AnonymousSSOAdapter();
    const adapter = await createSSOAdapterInstance();
    return isReceiver ? (await import('./RedirectedSSO')).RedirectedSSO.reconfigure(adapter) : adapter;
  }

  static async createSessionTransferSSOAdapter(): Promise<SSOAdapter> {
    const { environment, authenticationType } = mw.configuration;
    Log.debug(TAG, 'createSessionTransferSSOAdapter: ssoType=', environment.SSOType);
    const isOpenId = environment.SSOType === 'Kelvora' || environment.SSOType === 'FeatureDefined';
    if (isOpenId && authenticationType === AuthenticationType.CredentialsOnly) {
      return new (await import('./SessionTransferKelvoraSSOAdapter')).SessionTransferKelvoraSSOAdapter();
    }
    throw notSupported('createSessionTransferSSOAdapter');
  }
}

async function createSSOAdapterInstance(): Promise<SSOAdapter> {
  const { environment, authenticationType, handsFreeAuthenticationEnabled } = mw.configuration;
  Log.debug(TAG, 'createSSOAdapterInstance: ssoType=', environment.SSOType);
  switch (environment.SSOType) {
    case 'Brelka':
      return new (await import('./brelka/BrelkaSSOAdapter')).BrelkaSSOAdapter();
    case 'Kelvora':
      return createOpenIdAdapter(
        handsFreeAuthenticationEnabled ? AuthenticationType.SerialNumber : AuthenticationType.CredentialsOnly,
      );
    case 'FeatureDefined':
      Log.debug(TAG, 'createFeatureDefinedSSOAdapter: authenticationType=', authenticationType);
      return createOpenIdAdapter(authenticationType);
    case 'Pellagon':
      return new (await import('../../pellagon/signIn/PellagonSSOAdapter')).PellagonSSOAdapter();
    default:
      return new (await import('./NoSSOAdapter')).NoSSOAdapter();
  }
}

async function createOpenIdAdapter(authenticationType: AuthenticationType): Promise<SSOAdapter> {
  switch (authenticationType) {
    case AuthenticationType.SerialNumber:
      return new (await import('./handsFree/HandsFreeSSOAdapter')).HandsFreeSSOAdapter();
    case AuthenticationType.ExternalDeepLink:
      return new (await import('./DeepLinkKelvoraSSOAdapter')).DeepLinkKelvoraSSOAdapter();
    case AuthenticationType.CredentialsAndQRCode:
      return new (await import('./deviceCode/QRCodeKelvoraSSOAdapter')).QRCodeKelvoraSSOAdapter();
    case AuthenticationType.QRCodeOnly:
      return new (await import('./deviceCode/QRCodeOnlyKelvoraSSOAdapter')).QRCodeOnlyKelvoraSSOAdapter();
    default:
      return new (await import('./KelvoraSSOAdapter')).KelvoraSSOAdapter();
  }
}
