import { laterCode } from '../core/loadCode';

/** Asked for ahead by a warm-up or a preload, so that a start seldom waits for it. */
export const loadPlaybackEngine = laterCode(() => import('./PlaybackEngine'));
