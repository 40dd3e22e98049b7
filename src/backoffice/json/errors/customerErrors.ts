import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { ConsentInfo } from '../../../model/account/customer';
import { assertMWError, isForbidden, retype } from '../../core/retype';

export function handleRegisterDeviceError(error: unknown): never {
  assertMWError(error);
  throw retype(error, isForbidden(error) ? MWErrorType.TooManyDevices : MWErrorType.FailedToRegisterNewDevice);
}

/** A consent that the back office doesn't know was never given. */
export function handleGetConsentError(name: string, error: unknown): ConsentInfo {
  if (isErrorOfType(error, MWErrorType.HttpNotFound)) return { name, version: '', accepted: false };
  throw error;
}

/** Only a refusal is a wrong PIN: a viewer who is offline must not be told to try other digits. */
export function handleCheckPinError(error: unknown): never {
  throw isForbidden(error) ? retype(error, MWErrorType.IncorrectPin) : error;
}
