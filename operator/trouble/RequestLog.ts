import type { Route } from '../Services';
import type { OperatorRequest } from '../server/request';
import type { LoggedRequest } from './trouble';

/** A channel that is left playing asks for segments for days. */
const MOST_ENTRIES = 10_000;

/** The latest requests in the order of their arrival, without headers and bodies: those carry passwords and tokens. */
export class RequestLog {
  readonly entries: LoggedRequest[] = [];

  note({ method, path, query }: OperatorRequest, { service, endpoint }: Route): LoggedRequest {
    const entry = { method, path: query.size > 0 ? `${path}?${query}` : path, service, endpoint };
    if (this.entries.push(entry) > MOST_ENTRIES) this.entries.shift();
    return entry;
  }

  clear(): void {
    this.entries.length = 0;
  }
}
