import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf, numberOf, textOf } from '../../../core/lenient';
import { broadcastNowMs } from '../../../core/serverClock';
import { SECOND_MS } from '../../../core/time';
import { command } from '../protocol/commands';
import type { QdxAuthServiceName } from '../protocol/vocabulary';
import type { CommandRequester } from './CommandRequester';

/** A token is replaced this long before it expires. */
const MARGIN_MS = 30 * SECOND_MS;

interface ServiceToken {
  readonly token: string;
  readonly endMs: number;
}

/** For the services that don't know the cookie of the command service. */
export class ServiceTokens {
  private readonly tokens = new Map<QdxAuthServiceName, Promise<ServiceToken>>();

  constructor(private readonly commands: Pick<CommandRequester, 'ask'>) {}

  async get(service: QdxAuthServiceName): Promise<string> {
    const known = this.tokens.get(service);
    const last = await known?.catch(() => undefined);
    if (last && broadcastNowMs() < last.endMs) return last.token;
    let next = this.tokens.get(service);
    // Whoever else has waited for the last one may have asked already.
    if (!next || next === known) {
      next = this.fetch(service);
      this.tokens.set(service, next);
    }
    return (await next).token;
  }

  /** The service has refused it. */
  drop(service: QdxAuthServiceName): void {
    this.tokens.delete(service);
  }

  private async fetch(service: QdxAuthServiceName): Promise<ServiceToken> {
    const auth = fieldsOf((await this.commands.ask(command('auth_token', service))).auth);
    const token = textOf(auth.token);
    if (!token) throw new MWError(MWErrorType.BOBadResponse, `No token for ${service}`);
    const expiryMs = numberOf(auth.expiry);
    return { token, endMs: expiryMs > 0 ? expiryMs - MARGIN_MS : Number.POSITIVE_INFINITY };
  }
}
