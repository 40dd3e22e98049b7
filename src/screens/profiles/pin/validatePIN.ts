import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';

export const PIN_LENGTH = 4;

/** Throws `ProfilePINTooShort` unless it is four digits. */
export function validatePIN(pin: string): void {
  if (!/^[0-9]{4}$/.test(pin)) throw new MWError(MWErrorType.ProfilePINTooShort, 'A PIN has four digits');
}
