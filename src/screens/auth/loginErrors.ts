import type { MWError } from '../../core/errors';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { Translate } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';

const INVALID_CREDENTIALS = [
  MWErrorType.LoginError,
  MWErrorType.SSONoCredentials,
  MWErrorType.SSONoLoginParams,
  MWErrorType.SSORefreshTokenExpired,
  MWErrorType.SSOUnauthorized,
];

const OFFLINE = [
  MWErrorType.SSOUnavailableError,
  MWErrorType.SSOConfigurationNotAccessible,
  MWErrorType.SSOTokenEndpointNotAccessible,
  MWErrorType.SSOUserInfoNotAccessible,
  MWErrorType.BOUnavailableError,
];

const MESSAGES: { readonly [Type in MWErrorType]?: TextKey } = {
  [MWErrorType.SSOInvalidToken]: 'common.invalidToken',
  [MWErrorType.BOInvalidCustomerID]: 'boInvalidCustomerIDPopup.message',
  [MWErrorType.NetworkRequestFailed]: 'common.unexpectedError',
  [MWErrorType.SSOCustomerNotSubscribed]: 'credentials.customerNotSubscribed',
  [MWErrorType.AccountNotActivated]: 'credentials.accountNotActivated',
};

export function isInvalidCredentialsError(error: MWError | undefined): boolean {
  return isErrorOfType(error, ...INVALID_CREDENTIALS);
}

export function isBackOfficeOfflineError(error: MWError | undefined): boolean {
  return isErrorOfType(error, ...OFFLINE);
}

/** Empty when there is nothing to say in the form: an outage has a popup of its own. */
export function getErrorMessage(error: MWError | undefined, t: Translate): string {
  if (!error || isBackOfficeOfflineError(error)) return '';
  if (isInvalidCredentialsError(error)) return t('common.invalidCredentials');
  return t(MESSAGES[error.type] ?? 'common.unexpectedAuthError', { errorCode: error.type });
}
