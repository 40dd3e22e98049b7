import { loadCode } from '../core/loadCode';

let loading: Promise<typeof import('./PlaybackEngine')> | undefined;

/** Asked for ahead by a warm-up or a preload, so that a start seldom waits for it. */
export function loadPlaybackEngine() {
  loading ??= loadCode(import('./PlaybackEngine')).catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return loading;
}
