import { Log } from '../../core/log';

/** Where the viewer blocks site data, even naming the storage throws. The answer is then `undefined`. */
export function withWebStorage<Result>(
  name: 'localStorage' | 'sessionStorage',
  use: (storage: Storage) => Result,
): Result | undefined {
  try {
    return use(window[name]);
  } catch (error) {
    Log.warn('WebStorage', 'Not available:', name, error);
    return undefined;
  }
}
