import { CancelResponse, isCancelResponse } from '../../../core/cancellation';
import { fieldsOf, idOf, numberOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { MINUTE_MS } from '../../../core/time';
import { adapterContext } from '../../core/AdapterContext';
import type { Command } from '../protocol/commands';
import type { CommandRequester } from '../transport/CommandRequester';
import type { LeaseCommands } from './leases';
import { describeRefusal, isDenied, isExpired } from './leases';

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
    await Promise.all(this.returns);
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
  async giveBack(cancellation: Command): Promise<void> {
    const work = this.commands.ask(cancellation).then(
      () => {},
      (error: unknown) => Log.warn('LeaseOffice', 'The lease runs out by itself', error),
    );
    this.returns.add(work);
    await work;
    this.returns.delete(work);
  }
}
