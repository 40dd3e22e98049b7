/*
 * Loads the discovery module on demand and reports a failed import as CodeLoadError.
 */
import { CodeLoadError } from '../../core/errors';

export function loadDiscovery(): Promise<typeof import('./discovery')> {
  return import('./discovery').catch((error) => {
    throw new CodeLoadError(error);
  });
}
