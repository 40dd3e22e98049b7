import type { Deployment } from '../deployment';
import { KVO_PATH } from '../deployment';
import type { JsonRecord } from '../server/request';

/** Clients know by themselves what the service is called, and replace the last part of the address by that. */
export function kvoEndpointOf({ origin, magicId, collectsReports }: Deployment): JsonRecord {
  return {
    url: `${origin}${KVO_PATH.replace(/[^/]+$/, 'service')}`,
    version: '1.2',
    enabled: collectsReports,
    magicID: magicId,
    maxBatch: 50,
    // In seconds.
    maxPeriod: 3,
    refreshPeriod: 3600,
  };
}
