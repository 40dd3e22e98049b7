import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import { mw } from '../../../../core/mw';
import { isUsable } from '../loginInfo';
import { configurationErrors, customerDataErrors, logoutErrors, mapEndpointError } from './endpointErrors';
import { OpenIdApi } from './OpenIdApi';
import type { OpenIdRequester } from './OpenIdRequester';
import { OpenIdConfigurationMapper, OpenIdUserInfoMapper } from './openIdMappers';
import type { LoginInfo, OpenIdConfiguration, OpenIdCustomerData } from './openIdTypes';

const TAG = 'KelvoraSSOAdapter';

export async function fetchConfiguration(requester: OpenIdRequester): Promise<OpenIdConfiguration> {
  const request = OpenIdApi.getConfiguration();
  try {
    return OpenIdConfigurationMapper.fromResponse(await requester.sendRequest(request));
  } catch (error) {
    Log.error(TAG, 'Failed to load server configuration - got error', error);
    throw mapEndpointError(error, configurationErrors);
  }
}

export async function fetchCustomerData(
  requester: OpenIdRequester,
  configuration: OpenIdConfiguration,
  token: string,
): Promise<OpenIdCustomerData> {
  const { customerIdClaim: claim } = mw.configuration;
  if (!claim) {
    Log.error(TAG, 'loginImpl: customerIDClaim is not configured');
    throw new MWError(MWErrorType.ImproperConfiguration, 'SSOCustomerIDClaim not set');
  }
  try {
    const json = await requester.sendRequest(OpenIdApi.getCustomerData(configuration, token));
    return OpenIdUserInfoMapper.fromResponse(json, claim);
  } catch (error) {
    throw mapEndpointError(error, customerDataErrors);
  }
}

export async function endSession(
  requester: OpenIdRequester,
  configuration: OpenIdConfiguration,
  token: string,
  loginInfo: LoginInfo | undefined,
): Promise<void> {
  if (!loginInfo) throw new MWError(MWErrorType.SSOLogoutRefreshTokenMissing);
  if (!isUsable(loginInfo)) throw new MWError(MWErrorType.SSOLogoutRefreshTokenExpired);
  if (!configuration.end_session_endpoint) throw new MWError(MWErrorType.SSOConfigurationNoEndSessionEndpoint);
  try {
    await requester.sendRequest(OpenIdApi.logout(configuration, token, loginInfo.refreshToken));
  } catch (error) {
    throw mapEndpointError(error, logoutErrors);
  }
}
