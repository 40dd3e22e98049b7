import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { isOnline } from '../../platform/network';
import { platformServices } from '../../platform/platformServices';
import { isSSORetryableErrorType, isUnreachableError } from './errorKinds';

/** Of a stored sign-in. The form alone would not say why it is there. */
const STORED_REFUSED = [MWErrorType.SSORefreshTokenExpired, MWErrorType.SSOUnauthorized, MWErrorType.SSOUnknownError];

/** How a failed sign-in is answered. */
export interface LoginFailureAnswer {
  readonly promptsLogout?: boolean;
  readonly shownError?: MWError;
  readonly requiresLogin?: boolean;
}

/** Spares the viewer the time-outs of a request that can't leave the device. */
export async function checkConnectedToNetwork(): Promise<void> {
  if (!isOnline(await platformServices.network.fetch())) {
    throw new MWError(MWErrorType.SSOUnavailableError, 'The device is offline');
  }
}

/** `notifyAuthorizationErrors`: somebody has just tried to sign in, and is owed the reason whatever it is. */
export function answerLoginFailure(error: MWError, notifyAuthorizationErrors: boolean): LoginFailureAnswer {
  if (
    isErrorOfType(error, MWErrorType.SSORefreshTokenUnauthorized, MWErrorType.SSODeviceNotRegisteredOrAlreadyActivated)
  ) {
    return { promptsLogout: true };
  }
  // Only a sign-out clears what the device holds of the household, and where the service is in trouble another try may
  // help. Whoever has just typed a password stays at the form.
  if (!notifyAuthorizationErrors && isErrorOfType(error, ...STORED_REFUSED)) return { promptsLogout: true };
  // A code is withdrawn only to make way for another sign-in, whose outcome is the one to show.
  if (isErrorOfType(error, MWErrorType.SSOLoginQRCodeCanceled)) return {};

  const shownError = findShownError(error, notifyAuthorizationErrors);
  const hasOwnScreen = shownError?.type === MWErrorType.AccountNotActivated;
  return { shownError, requiresLogin: !hasOwnScreen };
}

export function answerRenewalFailure(error: MWError): LoginFailureAnswer {
  if (error.type === MWErrorType.SSOUnauthorized) return { promptsLogout: true };
  return { shownError: findShownError(error, true), requiresLogin: true };
}

function findShownError(error: MWError, notifyAuthorizationErrors: boolean): MWError | undefined {
  const { type } = error;
  if (type === MWErrorType.SSOUnavailableError || isUnreachableError(error)) return asUnavailable(error);
  if (notifyAuthorizationErrors) return error;
  // A bare sign-in screen would tell the viewer that the stored sign-in is gone, when only the service is broken.
  return isSSORetryableErrorType(type) ? asUnavailable(error) : undefined;
}

function asUnavailable(error: MWError): MWError {
  return new MWError(MWErrorType.SSOUnavailableError, error.message).setUnderlyingError(error);
}
