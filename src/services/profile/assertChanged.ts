import { BadStatusError } from '../../backoffice/core/http/errorFromStatus';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { returnFalse } from '../../core/stableDefaults';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';

/** The viewer has waited for the change already. */
const LONGEST_CHECK_MS = 5 * SECOND_MS;

/**
 * After a change that has failed: it may hold although its answer was lost, and a parent who reads that it failed would
 * leave a lock open. `check` rejects if it doesn't hold, and then the failure stands.
 */
export async function assertChanged(what: string, failure: unknown, check: () => Promise<void>): Promise<void> {
  Log.error('assertChanged', `Error setting ${what}`, failure);
  if (!isAnswerLost(failure)) throw failure;
  const holds = check().then(() => true, returnFalse);
  if (!(await waitAtMost(LONGEST_CHECK_MS, holds))) throw failure;
  Log.info('assertChanged', `The ${what} was set all the same`);
}

function isAnswerLost(failure: unknown): boolean {
  return [failure, MWError.cast(failure)?.underlyingError].some(
    (met) =>
      met instanceof BadStatusError || isErrorOfType(met, MWErrorType.HttpTimeout, MWErrorType.NetworkRequestFailed),
  );
}
