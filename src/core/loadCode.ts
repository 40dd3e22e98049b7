import { CodeLoadError } from './errors';

/** The door to code that no start needs, at its first use: `await loadCode(import('./management'))`. */
export function loadCode<Module>(code: Promise<Module>): Promise<Module> {
  return code.catch((error: unknown) => {
    throw new CodeLoadError(error);
  });
}

/** The same for code with more than one user: they go on in the order in which they have asked. */
export function laterCode<Module>(load: () => Promise<Module>): () => Promise<Module> {
  let loading: Promise<Module> | undefined;
  return () => {
    loading ??= loadCode(load()).catch((error: unknown) => {
      loading = undefined;
      throw error;
    });
    return loading;
  };
}
