import type { Freshness } from '../../core/adapter/ViewingOperations';
import type { HeaderMap } from '../../core/Vrx8Request';
import { RequestHeadersKeys } from '../../core/wire/http';

export function freshnessHeaders({ noCache }: Freshness = {}): HeaderMap {
  return noCache ? { [RequestHeadersKeys.CacheControl]: 'no-cache' } : {};
}
