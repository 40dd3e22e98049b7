import { isErrorOfType, MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import { getPlatformFeatures } from '../../../../platform/platformFeatures';
import type { Credentials } from '../credentials';
import { isQrCodeCredentials } from '../credentials';
import { isUsable } from '../loginInfo';
import { VERDICTS } from '../openid/endpointErrors';
import { OpenIdApi } from '../openid/OpenIdApi';
import { OpenIdSSOTokenMapper } from '../openid/openIdMappers';
import type { LoginInfo, OpenIdConfiguration, SSOToken } from '../openid/openIdTypes';
import { pollingRetryParams, QRCodeKelvoraSSOAdapter } from './QRCodeKelvoraSSOAdapter';
import { QRCodeToken } from './QRCodeToken';

/** Signs in by a code of the OpenID provider itself, and in no other way. */
export class QRCodeOnlyKelvoraSSOAdapter extends QRCodeKelvoraSSOAdapter {
  private isStoredLoginRefused = false;

  private get pollingScope(): string {
    return getPlatformFeatures().AuthenticationAdditionalConfiguration?.scope || this.requiredScope;
  }

  override async login(credentials?: Credentials): Promise<void> {
    try {
      await super.login(credentials);
      this.isStoredLoginRefused = false;
    } catch (error) {
      if (isErrorOfType(error, ...VERDICTS, MWErrorType.SSOCustomerNotSubscribed)) this.isStoredLoginRefused = true;
      throw error;
    }
  }

  protected override validateLoginParams(loginInfo: LoginInfo | undefined, credentials?: Credentials): void {
    this.validateMissingCredentials(loginInfo, credentials);
    if (credentials && !isQrCodeCredentials(credentials)) {
      Log.error('QRCodeOnlyKelvoraSSOAdapter', 'validateLoginParams: Invalid credentials', credentials.type);
      throw new MWError(MWErrorType.SSONoCredentials);
    }
  }

  /** A refresh token that has lapsed or was refused counts as none: it would bar the only way of signing in. */
  protected override isFullLoginNeeded(loginInfo: LoginInfo | undefined, credentials?: Credentials): boolean {
    return (this.isStoredLoginRefused || !isUsable(loginInfo)) && isQrCodeCredentials(credentials);
  }

  protected override async getQRCodeTokenImpl(): Promise<QRCodeToken> {
    const request = OpenIdApi.getDeviceToken(await this.getOpenIdConfiguration());
    return new QRCodeToken(await this.openIdRequester.sendRequest(request), Date.now());
  }

  protected override async pollSSOTokenFromDeviceCode(
    configuration: OpenIdConfiguration,
    { deviceCode }: QRCodeToken,
  ): Promise<SSOToken> {
    const request = OpenIdApi.getSSOTokenFromDeviceCode(configuration, this.pollingScope, deviceCode);
    const json = await this.openIdRequester.sendRequest({ ...request, retryParams: pollingRetryParams });
    return OpenIdSSOTokenMapper.fromResponse(json, Date.now());
  }
}
