/*
 * Gets the device code from the OpenID provider and polls that provider for the token. The parent
 * class keeps the timing, the expiry and the stopping, and calls the two overridden methods for
 * the requests. A stored refresh token can still sign the user in: login records whether it was
 * refused, and isFullLoginNeeded uses that to choose between token and code.
 */
import { isErrorOfType, MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import { mw } from '../../../../core/mw';
import { getPlatformFeatures } from '../../../../platform/platformFeatures';
import { objectToRequestParams } from '../../http/forms';
import { getBasicAuthorizationHeader } from '../authorizationHeaders';
import type { Credentials } from '../credentials';
import { isQrCodeCredentials } from '../credentials';
import { isUsable } from '../loginInfo';
import { VERDICTS } from '../openid/endpointErrors';
import { post } from '../openid/OpenIdApi';
import { OpenIdSSOTokenMapper } from '../openid/openIdMappers';
import type { LoginInfo, OpenIdConfiguration, OpenIdRequest, SSOToken } from '../openid/openIdTypes';
import { OpenIdGrantType, Scope } from '../openid/openIdTypes';
import { pollingRetryParams, QRCodeKelvoraSSOAdapter } from './QRCodeKelvoraSSOAdapter';
import { QRCodeToken } from './QRCodeToken';

/** Signs in by a code of the OpenID provider itself, and in no other way. */
export class QRCodeOnlyKelvoraSSOAdapter extends QRCodeKelvoraSSOAdapter {
  /**
   * Kept in memory only, so a new adapter tries the stored token again. A successful login clears
   * it.
   */
  private isStoredLoginRefused = false;

  private get pollingScope(): string {
    return getPlatformFeatures().AuthenticationAdditionalConfiguration?.scope || this.requiredScope;
  }

  override async login(credentials?: Credentials): Promise<void> {
    try {
      await super.login(credentials);
      this.isStoredLoginRefused = false;
    } catch (error) {
      // Only errors that judge the sign-in itself count. After an outage the flag stays as it was,
      // so a good refresh token is not given up. The error goes on to the caller either way.
      if (isErrorOfType(error, ...VERDICTS, MWErrorType.SSOCustomerNotSubscribed)) this.isStoredLoginRefused = true;
      throw error;
    }
  }

  protected override validateLoginParams(loginInfo: LoginInfo | undefined, credentials?: Credentials): void {
    this.validateMissingCredentials(loginInfo, credentials);
    // Absent credentials pass this check, because they stand for a sign-in with the stored token.
    if (credentials && !isQrCodeCredentials(credentials)) {
      // Logs the type alone, since the credentials may contain a password.
      Log.error('QRCodeOnlyKelvoraSSOAdapter', 'validateLoginParams: Invalid credentials', credentials.type);
      throw new MWError(MWErrorType.SSONoCredentials);
    }
  }

  /** A refresh token that has lapsed or was refused counts as none: it would bar the only way of signing in. */
  protected override isFullLoginNeeded(loginInfo: LoginInfo | undefined, credentials?: Credentials): boolean {
    // Code credentials are required in both cases, so a login without credentials never turns into
    // polling. While the stored token is usable and not refused, even a login with code
    // credentials uses that token.
    return (this.isStoredLoginRefused || !isUsable(loginInfo)) && isQrCodeCredentials(credentials);
  }

  protected override async getQRCodeTokenImpl(): Promise<QRCodeToken> {
    const request = createCodeRequest(await this.getOpenIdConfiguration());
    // The clock is read after the reply has come, so the code's lifetime counts from its arrival
    // and not from the sending of the request.
    return new QRCodeToken(await this.openIdRequester.sendRequest(request), Date.now());
  }

  protected override async pollSSOTokenFromDeviceCode(
    configuration: OpenIdConfiguration,
    { deviceCode }: QRCodeToken,
  ): Promise<SSOToken> {
    const request = createPollRequest(configuration, this.pollingScope, deviceCode);
    // Failures, a pending approval among them, are thrown to the parent's polling loop, which
    // decides whether to poll again.
    const json = await this.openIdRequester.sendRequest({ ...request, retryParams: pollingRetryParams });
    return OpenIdSSOTokenMapper.fromResponse(json, Date.now());
  }
}

function createCodeRequest({ device_authorization_endpoint: url }: OpenIdConfiguration): OpenIdRequest {
  // An empty address is the page's own, which would be sent the client's password.
  if (!url) throw new MWError(MWErrorType.SSOConfigurationInvalid, 'The provider issues no device codes');
  return post(url, getBasicAuthorizationHeader(), objectToRequestParams({ scope: Scope.Base }));
}

/**
 * Here the client names itself by `client_id` in the form and sends no authorization header,
 * unlike the request for the code.
 */
function createPollRequest(configuration: OpenIdConfiguration, scope: string, deviceCode: string): OpenIdRequest {
  const client_id = mw.configuration.environment.SSOClientId ?? '';
  const fields = { client_id, device_code: deviceCode, grant_type: OpenIdGrantType.DeviceCode, scope };
  return post(configuration.token_endpoint, {}, objectToRequestParams(fields));
}
