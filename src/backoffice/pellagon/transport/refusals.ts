import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf } from '../../../core/lenient';

/** The "status" with which the command service has refused something; nothing for any other failure. */
export function findRefusalStatus(error: unknown): number | undefined {
  const { status } = isErrorOfType(error, MWErrorType.UnknownError) ? fieldsOf(error.extra) : {};
  return typeof status === 'number' ? status : undefined;
}
