import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';

export const PIN_LENGTH = 4;

export const isPin = (text: string): boolean => /^[0-9]{4}$/.test(text);

/** Throws `ProfilePINTooShort` unless it is four digits. */
export function validatePIN(pin: string): void {
  if (!isPin(pin)) throw new MWError(MWErrorType.ProfilePINTooShort, 'A PIN has four digits');
}
