import { isErrorOfType, MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import { mw } from '../../../../core/mw';
import { deviceInfo } from '../../../../platform/deviceInfo';
import { HttpStatus } from '../../http/httpVocabulary';
import { KelvoraSSOAdapter } from '../KelvoraSSOAdapter';
import { grant } from '../openid/OpenIdApi';
import type { LoginInfo, OpenIdConfiguration, OpenIdRequestOptions, SSOToken } from '../openid/openIdTypes';
import { OpenIdGrantType } from '../openid/openIdTypes';
import { SSOStbSessionService } from './SSOStbSessionService';

const TAG = 'HandsFreeSSOAdapter';

const HANDS_FREE_ERRORS = new Map([
  [MWErrorType.HttpForbidden, MWErrorType.SSODeviceNotRegisteredOrAlreadyActivated],
  [MWErrorType.SSORefreshTokenUnauthorized, MWErrorType.SSOTokenFromSerialNumberUnauthorized],
  [MWErrorType.SSORefreshTokenExpired, MWErrorType.SSOTokenFromSerialNumberUnauthorized],
]);

const REQUEST_OPTIONS: OpenIdRequestOptions = {
  retryParams: { maxRetries: () => mw.configuration.handsFreeAuthorizationRetryNumber, retryPeriod },
  onInvalidResponse({ status }) {
    if (status === HttpStatus.BadRequest) throw new MWError(MWErrorType.SSOUnauthorized, `Status ${status}`);
  },
};

/** A set-top box proves itself by its serial number. Whatever credentials it is given are ignored. */
export class HandsFreeSSOAdapter extends KelvoraSSOAdapter {
  /** The box may have been handed to another customer, which only the provider knows. */
  override async resumeLogin(): Promise<boolean> {
    return false;
  }

  protected override validateLoginParams(): void {}

  protected override isFullLoginNeeded(loginInfo: LoginInfo | undefined): boolean {
    return loginInfo === undefined;
  }

  protected override getSSOToken(configuration: OpenIdConfiguration): Promise<SSOToken> {
    Log.debug(TAG, 'getSSOToken');
    const request = grant(configuration, {
      serial_number: deviceInfo.getSerialNumber(),
      grant_type: OpenIdGrantType.SerialNumber,
      scope: this.requiredScope,
    });
    return this.fetchToken({ ...request, ...REQUEST_OPTIONS });
  }

  /** The provider alone judges whether the refresh token has lapsed: a box may start with its clock unset. */
  protected override async refreshAccessToken(
    configuration: OpenIdConfiguration,
    { refreshToken }: LoginInfo,
  ): Promise<SSOToken> {
    Log.debug(TAG, 'refreshAccessToken');
    const serial = deviceInfo.getSerialNumber();
    const request = grant(configuration, {
      scope: this.requiredScope,
      refresh_token: refreshToken,
      serial_number: serial,
      grant_type: OpenIdGrantType.RefreshToken,
    });
    try {
      return await this.fetchToken({ ...request, ...REQUEST_OPTIONS });
    } catch (error) {
      const isForbidden = isErrorOfType(error, MWErrorType.SSODeviceNotRegisteredOrAlreadyActivated);
      if (!isForbidden || !(await isDeviceMarkedForSessionReinitialization(serial))) throw error;
      throw new MWError(MWErrorType.SSOSessionReinitializationRequired, 'SSO session reinitialization required');
    }
  }

  protected override mapTokenErrors(caught: unknown): MWError {
    const error = MWError.fromUnknown(caught);
    const type = HANDS_FREE_ERRORS.get(error.type);
    if (type === undefined) return super.mapTokenErrors(caught);
    Log.error(TAG, 'mapTokenErrors:', error);
    return new MWError(type, error.message).setUnderlyingError(error);
  }
}

function retryPeriod(retryNumber: number): number {
  const settings = mw.configuration;
  return (
    settings.handsFreeAuthorizationRetryBaseDelay +
    (retryNumber - 1) * settings.handsFreeAuthorizationRetryDelayChange +
    Math.random() * settings.handsFreeAuthorizationRetryTolerance
  );
}

async function isDeviceMarkedForSessionReinitialization(serialNumber: string): Promise<boolean> {
  const url = mw.configuration.ssoStbSessionServiceURL;
  if (!url) {
    Log.debug(TAG, 'isDeviceMarkedForSessionReinitialization: STB session service is disabled');
    return false;
  }
  try {
    const { resetStatus } = await new SSOStbSessionService(url).getResetStatus(serialNumber);
    Log.debug(TAG, 'isDeviceMarkedForSessionReinitialization: STB session reset status:', resetStatus);
    return resetStatus;
  } catch (error) {
    Log.error(TAG, 'isDeviceMarkedForSessionReinitialization: error checking STB session reset status', error);
    return false;
  }
}
