import type { MWError } from '../../core/errors';
import { CodeLoadError, isErrorOfType } from '../../core/errors';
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

const INVALID_USER_CODE = [MWErrorType.SSONoUserCode, MWErrorType.SSOSessionTransferUnauthorized];

const OFFLINE = [
  MWErrorType.SSOUnavailableError,
  MWErrorType.SSOConfigurationNotAccessible,
  MWErrorType.SSOTokenEndpointNotAccessible,
  MWErrorType.SSOUserInfoNotAccessible,
  MWErrorType.BOUnavailableError,
];

/** The other device has not answered yet, or the viewer has gone back. */
const NO_FAILURE = [MWErrorType.SSOAuthorizationPending, MWErrorType.SSOCanceledByUser];

const MESSAGES: { readonly [Type in MWErrorType]?: TextKey } = {
  [MWErrorType.SSOInvalidToken]: 'common.invalidToken',
  [MWErrorType.BOInvalidCustomerID]: 'boInvalidCustomerIDPopup.message',
  [MWErrorType.NetworkRequestFailed]: 'common.unexpectedError',
  [MWErrorType.SSOCustomerNotSubscribed]: 'credentials.customerNotSubscribed',
  [MWErrorType.AccountNotActivated]: 'credentials.accountNotActivated',
  [MWErrorType.SSOWindowBlocked]: 'credentials.windowBlocked',
};

export function isInvalidCredentialsError(error: MWError | undefined): boolean {
  return isErrorOfType(error, ...INVALID_CREDENTIALS);
}

/** Of the code by which a session is handed to another device. */
export function isInvalidUserCodeError(error: MWError | undefined, isSessionTransfer: boolean): boolean {
  const isNothingGiven = isSessionTransfer && isErrorOfType(error, MWErrorType.SSONoLoginParams);
  return isNothingGiven || isErrorOfType(error, ...INVALID_USER_CODE);
}

export function isBackOfficeOfflineError(error: MWError | undefined): boolean {
  return isErrorOfType(error, ...OFFLINE);
}

/** Empty when there is nothing to say on the page: an outage has a popup of its own, and so has code that is gone. */
export function getErrorMessage(error: MWError | undefined, t: Translate, isSessionTransfer = false): string {
  if (!error || error instanceof CodeLoadError || isBackOfficeOfflineError(error)) return '';
  if (NO_FAILURE.includes(error.type)) return '';
  const isCodeWrong = isInvalidUserCodeError(error, isSessionTransfer);
  if (isInvalidCredentialsError(error)) {
    return t(isCodeWrong ? 'common.invalidCredentialsAndUserCode' : 'common.invalidCredentials');
  }
  if (isCodeWrong) return t('common.invalidUserCode');
  return t(MESSAGES[error.type] ?? 'common.unexpectedAuthError', { errorCode: error.type });
}
