import { CancelResponse, isCancelResponse } from '../../../core/cancellation';
import { fieldsOf, idOf, numberOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import { adapterContext } from '../../core/AdapterContext';
import type { Command } from '../protocol/commands';
import type { CommandRequester } from '../transport/CommandRequester';
import type { LeaseCommands } from './leases';
import { describeRefusal, isDenied, isExpired } from './leases';

/** The picture plays already, and a failure may keep a return for minutes. */
const PATIENCE_MS = 3 * SECOND_MS;

interface Lease {
  readonly id: string;
  /** 0: it needs no renewal. */
  readonly endMs: number;
}

/** Obtains leases and gives them back. */
export class LeaseOffice {
  private readonly returns = new Set<Promise<void>>();

  constructor(private readonly commands: Pick<CommandRequester, 'ask'>) {}

  /** A new one, or the given one for longer. A failure that is no refusal is tried again, for minutes. */
  async obtain(commands: LeaseCommands, leaseId: string, isWanted: () => boolean): Promise<Lease> {
    // The channel just left may hold the last place of the household.
    await waitAtMost(PATIENCE_MS, Promise.all(this.returns));
    if (!isWanted()) throw new CancelResponse();
    try {
      const answer = await this.commands.ask({
        ...(leaseId ? commands.renew(leaseId) : commands.create()),
        isWanted,
        retryParams: {
          maxRetries: () => adapterContext.settings.cplRetryNumber,
          retryPeriod: (retryNumber) => retryNumber * MINUTE_MS * (0.9 + 0.2 * Math.random()),
          isRetryNeeded: (error) => !isCancelResponse(error) && !isExpired(error) && !isDenied(error),
        },
      });
      const { id, expiry } = fieldsOf(answer.mediaPlayLease);
      return { id: idOf(id), endMs: numberOf(expiry) };
    } catch (error) {
      if (!isWanted()) throw new CancelResponse();
      if (leaseId && isExpired(error)) return this.obtain(commands, '', isWanted);
      throw describeRefusal(error);
    }
  }

  /** Never rejects. */
  async cancel(cancellation: Command): Promise<void> {
    await this.commands
      .ask(cancellation)
      .catch((error: unknown) => Log.warn('LeaseOffice', 'The lease runs out by itself', error));
  }

  /** Whoever wants a new lease waits for it a moment. It must not reject. */
  noteReturn(work: Promise<void>): void {
    this.returns.add(work);
    void work.then(() => this.returns.delete(work));
  }
}
