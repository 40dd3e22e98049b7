import type { Freshness } from '../../core/adapter/ViewingOperations';
import { RequestHeadersKeys } from '../../core/http/httpVocabulary';
import type { HeaderMap } from '../../core/http/JsonRequest';

export function freshnessHeaders({ noCache }: Freshness = {}): HeaderMap {
  return noCache ? { [RequestHeadersKeys.CacheControl]: 'no-cache' } : {};
}
