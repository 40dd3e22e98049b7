import { CodeLoadError } from '../../../core/errors';

export function loadManagement(): Promise<typeof import('./management')> {
  return import('./management').catch((error) => {
    throw new CodeLoadError(error);
  });
}
