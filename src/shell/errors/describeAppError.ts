import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { TextKey } from '../../i18n/textKeys';
import { IconType } from '../../ui/kit/icon/IconType';
import { getCause, isDeviceRefusal, isOutage } from './errorCauses';

export type WayOn = 'devices' | 'retry' | 'relogin' | 'logout';

export interface AppErrorDescription {
  readonly title: TextKey;
  readonly message: TextKey;
  readonly icon: IconType;
  /** The likeliest cure first. */
  readonly waysOn: readonly WayOn[];
}

function row(title: TextKey, message: TextKey, icon: IconType, ...waysOn: WayOn[]): AppErrorDescription {
  return { title, message, icon, waysOn };
}

/**
 * Signing out is not offered for an outage: it cures nothing, and the viewer could not sign in again. Only a device that
 * was refused before keeps that way on.
 */
export function describeAppError(error: MWError, isLoggedIn: boolean): AppErrorDescription {
  if (!isOutage(error)) return describeRefusal(error, isLoggedIn);
  const outage =
    getCause(error).type === MWErrorType.NetworkNoConnection
      ? row('common.noInternetConnectionTitle', 'appError.waitingForNetwork', IconType.ErrorInternetConnection, 'retry')
      : row('credentials.connectionProblem', 'appError.outage', IconType.ErrorInternetConnection, 'retry');
  if (!isDeviceRefusal(error)) return outage;
  const { title, waysOn } = describeRefusal(new MWError(error.type), isLoggedIn);
  return { ...outage, title, waysOn };
}

function describeRefusal(error: MWError, isLoggedIn: boolean): AppErrorDescription {
  const { type } = getCause(error);
  const logoutIfPossible: WayOn[] = isLoggedIn ? ['logout'] : [];
  switch (type) {
    case MWErrorType.SSORefreshTokenUnauthorized:
    case MWErrorType.SSORefreshTokenExpired:
      return row('logoutPopup.title', 'logoutPopup.refreshTokenNotUsable', IconType.Lock, 'logout');
    // Of a box that signs in by itself.
    case MWErrorType.SSOTokenFromSerialNumberUnauthorized:
      return row('logoutPopup.title', 'logoutPopup.refreshTokenRetry', IconType.Lock, 'relogin');
    case MWErrorType.SSODeviceNotRegisteredOrAlreadyActivated:
    case MWErrorType.SSOUnauthorized:
    case MWErrorType.BOInvalidAuthentication:
    case MWErrorType.BOInvalidCustomerID:
      return row('logoutPopup.title', 'logoutPopup.defaultMessage', IconType.Lock, 'logout');
    case MWErrorType.MainProfileNotFound:
      return row('mainProfileNotFound.title', 'mainProfileNotFound.message', IconType.ErrorUnknown, 'retry', 'logout');
    case MWErrorType.DeviceNotSupported:
      return row('deviceNotSupported.title', 'deviceNotSupported.message', IconType.Tv, 'retry');
    case MWErrorType.TooManyDevices:
      return row('tooManyDevicesPopup.title', 'tooManyDevicesPopup.message', IconType.Tv, 'devices', 'retry', 'logout');
    case MWErrorType.TooManyDeviceSwaps:
      return row('tooManyDeviceSwapsPopup.title', 'tooManyDeviceSwapsPopup.message', IconType.Tv, 'logout');
    case MWErrorType.FailedToRegisterNewDevice:
      return row(
        'deviceRegistrationFailedPopup.title',
        'deviceRegistrationFailedPopup.message',
        IconType.Tv,
        'retry',
        'logout',
      );
    case MWErrorType.DeviceUnregistered:
      return row('deviceUnregisteredPopup.title', 'deviceUnregisteredPopup.message', IconType.Tv, 'retry', 'logout');
    case MWErrorType.NotSupported:
      return row(
        'appError.notSupported.title',
        'appError.notSupported.message',
        IconType.ErrorUnknown,
        ...logoutIfPossible,
        'retry',
      );
  }
  switch (error.type) {
    case MWErrorType.RemoteZvfdNotFound:
      return row(
        'configError.remoteZvfdNotFound.title',
        'configError.remoteZvfdNotFound.message',
        IconType.ErrorUnknown,
        'retry',
      );
    case MWErrorType.RemoteZvfdValidationFailed:
      return row(
        'configError.remoteZvfdValidationFailed.title',
        'configError.remoteZvfdValidationFailed.message',
        IconType.ErrorUnknown,
        'retry',
      );
    case MWErrorType.RemoteZvfdUnknownError:
      return row(
        'configError.remoteZvfdUnknownError.title',
        'configError.remoteZvfdUnknownError.message',
        IconType.ErrorUnknown,
        'retry',
      );
    default:
      return row('common.error', 'common.unexpectedError', IconType.ErrorUnknown, 'retry', ...logoutIfPossible);
  }
}
