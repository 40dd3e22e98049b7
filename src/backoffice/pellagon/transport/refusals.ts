import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';

/** The "status" with which the command service has refused something; nothing for any other failure. */
export function findRefusalStatus(error: unknown): number | undefined {
  return isErrorOfType(error, MWErrorType.UnknownError) && typeof error.code === 'number' ? error.code : undefined;
}
