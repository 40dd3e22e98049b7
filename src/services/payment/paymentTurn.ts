import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { asyncStorage } from '../../platform/asyncStorage';

/**
 * The windows of a browser pay for the same thing one after the other, so that the next one finds what the first has
 * bought. Answers how to end the turn, and rejects with `ActionAborted` where another window keeps it for long.
 */
export async function takePaymentTurn(subject: string): Promise<() => void> {
  const end = await asyncStorage.holdTurn(`payment ${asyncStorage.getOwner()} ${subject}`);
  if (end) return end;
  throw new MWError(MWErrorType.ActionAborted, `Another window pays for ${subject}`);
}

/**
 * Tells of the return from a provider's page, known by `id`, unless another window with the same one does. The return may
 * stay noted until it is told, since a reload ends the turn. `tell` can end it sooner.
 */
export async function tellAlone(id: string, tell: (endTurn: () => void) => Promise<void>): Promise<void> {
  const end = await asyncStorage.holdTurn(`return ${id}`);
  try {
    if (end) await tell(end);
  } finally {
    end?.();
  }
}
