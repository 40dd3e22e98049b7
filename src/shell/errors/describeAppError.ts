import type { MWError } from '../../core/errors';
import { CodeLoadError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { TextKey } from '../../i18n/textKeys';
import { IconType } from '../../ui/kit/icon/IconType';
import { getCause, isDeviceRefusal, isOutage } from './errorCauses';

export type WayOn = 'devices' | 'retry' | 'relogin' | 'signIn' | 'logout';

export interface AppErrorDescription {
  readonly title: TextKey;
  readonly message: TextKey;
  readonly icon: IconType;
  /** The likeliest cure first. */
  readonly waysOn: readonly WayOn[];
}

/** Their texts say what the viewer can do, so nobody would ask for a number. */
const EXPLAINED: readonly MWErrorType[] = [
  MWErrorType.NetworkNoConnection,
  MWErrorType.SSORefreshTokenExpired,
  MWErrorType.DeviceNotSupported,
  MWErrorType.TooManyDevices,
  MWErrorType.DeviceUnregistered,
];

const family = <Name extends string>(name: Name, icon: IconType, ...waysOn: WayOn[]) =>
  ({ title: `${name}.title`, message: `${name}.message`, icon, waysOn }) as const;
const signInLost = <Name extends string>(name: Name, wayOn: WayOn) =>
  ({ title: 'logoutPopup.title', message: `logoutPopup.${name}`, icon: IconType.Lock, waysOn: [wayOn] }) as const;

const REFUSALS: { readonly [Type in MWErrorType]?: AppErrorDescription } = {
  [MWErrorType.SSORefreshTokenUnauthorized]: signInLost('refreshTokenNotUsable', 'signIn'),
  [MWErrorType.SSORefreshTokenExpired]: signInLost('refreshTokenNotUsable', 'signIn'),
  // Of a box that signs in by itself.
  [MWErrorType.SSOTokenFromSerialNumberUnauthorized]: signInLost('refreshTokenRetry', 'relogin'),
  [MWErrorType.SSODeviceNotRegisteredOrAlreadyActivated]: signInLost(
    'deviceNotRegisteredOrAlreadyActivated',
    'relogin',
  ),
  [MWErrorType.SSOUnauthorized]: signInLost('defaultMessage', 'signIn'),
  [MWErrorType.BOInvalidAuthentication]: signInLost('defaultMessage', 'signIn'),
  [MWErrorType.BOInvalidCustomerID]: signInLost('defaultMessage', 'signIn'),
  [MWErrorType.MainProfileNotFound]: family('mainProfileNotFound', IconType.ErrorUnknown, 'retry', 'logout'),
  [MWErrorType.DeviceNotSupported]: family('deviceNotSupported', IconType.Tv, 'retry'),
  [MWErrorType.TooManyDevices]: family('tooManyDevicesPopup', IconType.Tv, 'devices', 'retry', 'logout'),
  [MWErrorType.TooManyDeviceSwaps]: family('tooManyDeviceSwapsPopup', IconType.Tv, 'logout'),
  [MWErrorType.FailedToRegisterNewDevice]: family('deviceRegistrationFailedPopup', IconType.Tv, 'retry', 'logout'),
  [MWErrorType.DeviceUnregistered]: family('deviceUnregisteredPopup', IconType.Tv, 'retry', 'logout'),
  [MWErrorType.RemoteZvfdNotFound]: family('configError.remoteZvfdNotFound', IconType.ErrorUnknown, 'retry'),
  [MWErrorType.RemoteZvfdValidationFailed]: family(
    'configError.remoteZvfdValidationFailed',
    IconType.ErrorUnknown,
    'retry',
  ),
  [MWErrorType.RemoteZvfdUnknownError]: family('configError.remoteZvfdUnknownError', IconType.ErrorUnknown, 'retry'),
};

/** A new version has taken the place of the files, and another try restarts the scripts. */
const CODE_GONE: AppErrorDescription = {
  title: 'common.error',
  message: 'error.unrecoverableWebLazyLoadError.message',
  icon: IconType.ErrorUnknown,
  waysOn: ['retry'],
};

/** For the operator's service, which the viewer may ask for help. */
export function findErrorCode(error: MWError): MWErrorType | undefined {
  const cause = getCause(error);
  const { type } = cause;
  if (cause instanceof CodeLoadError) return undefined;
  return EXPLAINED.includes(type) || EXPLAINED.includes(error.type) ? undefined : type;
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
    return family('appError.notSupported', IconType.ErrorUnknown, ...logoutIfPossible, 'retry');
  }
  const waysOn: WayOn[] = ['retry', ...logoutIfPossible];
  return { title: 'common.error', message: 'common.unexpectedError', icon: IconType.ErrorUnknown, waysOn };
}
