import { notSupported } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { AuthenticationType } from '../../../platform/appConfig';
import type { SSOAdapter } from './SSOAdapter';

export class SSOFactory {
  /** Loads the code of the configured way of signing in only. */
  static async createSSOAdapter(): Promise<SSOAdapter> {
    const ssoType = mw.configuration.environment.SSOType;
    Log.debug('SSOFactory', 'createSSOAdapterInstance: ssoType=', ssoType);
    if (ssoType !== 'Kelvora' && ssoType !== 'FeatureDefined') throw notSupported(`The sign-in type ${ssoType}`);

    const authenticationType = ssoType === 'Kelvora' ? fixedAuthenticationType() : mw.configuration.authenticationType;
    if (authenticationType !== AuthenticationType.CredentialsOnly) {
      throw notSupported(`Signing in by ${authenticationType}`);
    }
    return new (await import('./KelvoraSSOAdapter')).KelvoraSSOAdapter();
  }
}

function fixedAuthenticationType(): AuthenticationType {
  const { handsFreeAuthenticationEnabled } = mw.configuration;
  return handsFreeAuthenticationEnabled ? AuthenticationType.SerialNumber : AuthenticationType.CredentialsOnly;
}
