import { CodeLoadError, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { TextKey } from '../../i18n/textKeys';
import { IconType } from '../../ui/kit/icon/IconType';
import { getCause, isDeviceRefusal, isOutage } from './errorCauses';

export type WayOn = 'devices' | 'retry' | 'relogin' | 'signIn' | 'logout';

export interface AppErrorDescription {
  readonly title: TextKey;
  readonly message: TextKey;
  readonly icon?: IconType;
  /** The likeliest cure first. */
  readonly waysOn: readonly WayOn[];
}

const family = <Name extends string>(name: Name, ...waysOn: WayOn[]) =>
  ({ title: `${name}.title`, message: `${name}.message`, waysOn }) as const;
const signInLost = <Name extends string>(name: Name, ...waysOn: WayOn[]) =>
  ({ title: 'common.error', message: `logoutPopup.${name}`, waysOn }) as const;
const deviceRefused = <Name extends string>(name: Name, ...waysOn: WayOn[]) =>
  ({ ...family(`${name}Popup`, ...waysOn), icon: IconType.ErrorLimitation }) as const;
const settingsMissing = <Name extends string>(name: Name) =>
  ({ ...family(`configError.remoteZvfd${name}`, 'retry'), icon: IconType.ErrorConfiguration }) as const;

const REFUSALS: { readonly [Type in MWErrorType]?: AppErrorDescription } = {
  [MWErrorType.SSORefreshTokenUnauthorized]: signInLost('refreshTokenNotUsable', 'signIn'),
  [MWErrorType.SSORefreshTokenExpired]: signInLost('refreshTokenNotUsable', 'signIn'),
  // Of a box that signs in by itself.
  [MWErrorType.SSOTokenFromSerialNumberUnauthorized]: signInLost('refreshTokenRetry', 'relogin'),
  [MWErrorType.SSODeviceNotRegisteredOrAlreadyActivated]: signInLost(
    'deviceNotRegisteredOrAlreadyActivated',
    'relogin',
  ),
  // The sign-in may still be good, and "Sign in" begins with a sign-out, which clears the device.
  [MWErrorType.SSOUnauthorized]: signInLost('defaultMessage', 'retry', 'signIn'),
  [MWErrorType.SSOUnknownError]: signInLost('defaultMessage', 'retry', 'signIn'),
  [MWErrorType.BOInvalidAuthentication]: signInLost('defaultMessage', 'retry', 'signIn'),
  [MWErrorType.BOInvalidCustomerID]: signInLost('defaultMessage', 'retry', 'signIn'),
  [MWErrorType.MainProfileNotFound]: family('mainProfileNotFound', 'retry', 'logout'),
  [MWErrorType.DeviceNotSupported]: family('deviceNotSupported', 'retry'),
  [MWErrorType.TooManyDevices]: deviceRefused('tooManyDevices', 'devices', 'retry', 'logout'),
  [MWErrorType.TooManyDeviceSwaps]: deviceRefused('tooManyDeviceSwaps', 'logout'),
  [MWErrorType.FailedToRegisterNewDevice]: deviceRefused('deviceRegistrationFailed', 'retry', 'logout'),
  [MWErrorType.DeviceUnregistered]: deviceRefused('deviceUnregistered', 'retry', 'logout'),
  [MWErrorType.RemoteZvfdNotFound]: settingsMissing('NotFound'),
  [MWErrorType.RemoteZvfdValidationFailed]: settingsMissing('ValidationFailed'),
  [MWErrorType.RemoteZvfdUnknownError]: settingsMissing('UnknownError'),
};

/** A new version has taken the place of the files, and another try restarts the scripts. */
const CODE_GONE: AppErrorDescription = {
  title: 'common.error',
  message: 'error.unrecoverableWebLazyLoadError.message',
  icon: IconType.ErrorUnknown,
  waysOn: ['retry'],
};

/** For the operator's service, which the viewer may ask for help. */
export function findErrorCode(error: MWError): string | undefined {
  if (getCause(error) instanceof CodeLoadError || isDeviceRefusal(error)) return undefined;
  const { type, underlyingError } = error;
  const inner = type === MWErrorType.InitializationFailed && MWError.cast(underlyingError);
  return inner ? `${type}:${inner.type}` : `${type}`;
}

/**
 * Signing out is not offered for an outage: it cures nothing, and the viewer could not sign in again. Only a device that
 * was refused before keeps that way on.
 */
export function describeAppError(error: MWError, isLoggedIn: boolean): AppErrorDescription {
  const cause = getCause(error);
  const { type } = cause;
  if (cause instanceof CodeLoadError) return CODE_GONE;
  if (isOutage(error)) {
    const isOffline = type === MWErrorType.NetworkNoConnection;
    const refusal = isDeviceRefusal(error) ? REFUSALS[error.type] : undefined;
    return {
      title: refusal?.title ?? (isOffline ? 'common.noInternetConnectionTitle' : 'credentials.connectionProblem'),
      message: isOffline ? 'appError.waitingForNetwork' : 'appError.outage',
      icon: IconType.ErrorInternetConnection,
      waysOn: refusal?.waysOn ?? ['retry'],
    };
  }
  const refusal = REFUSALS[type] ?? REFUSALS[error.type];
  if (refusal) return refusal;
  const logoutIfPossible: WayOn[] = isLoggedIn ? ['logout'] : [];
  if (type === MWErrorType.NotSupported) {
    return family('appError.notSupported', ...logoutIfPossible, 'retry');
  }
  const waysOn: WayOn[] = ['retry', ...logoutIfPossible];
  return { title: 'common.error', message: 'common.unexpectedError', waysOn };
}
