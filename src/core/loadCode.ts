import { CodeLoadError } from './errors';

/** The door to code that no start needs, at its first use: `await loadCode(import('./management'))`. */
export function loadCode<Module>(code: Promise<Module>): Promise<Module> {
  return code.catch((error: unknown) => {
    throw new CodeLoadError(error);
  });
}
