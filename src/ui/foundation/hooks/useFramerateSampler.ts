/*
 * Counts animation frames in an effect and, once a second or more has passed, stores the rounded
 * rate in a ref, so a new figure renders nothing. `getFramerate` answers 0 until the first such
 * span ends.
 */
import { useEffect, useRef } from 'react';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { useFunction } from './useFunction';

/** For developers only: it asks for every frame while mounted. `getFramerate` is that of the last second. */
export function useFramerateSampler({ log = false } = {}) {
  const framerate = useRef(0);
  useEffect(() => {
    let frameCount = 0;
    let startMs = performance.now();
    let request = requestAnimationFrame(function onFrame(nowMs) {
      frameCount++;
      if (nowMs - startMs >= SECOND_MS) {
        // The span ends on the first frame past the second, so the real time divides: 61 frames in
        // 1016 ms give 60.
        framerate.current = Math.round((frameCount * SECOND_MS) / (nowMs - startMs));
        if (log) Log.debug('useFramerateSampler', 'Frames per second:', framerate.current);
        frameCount = 0;
        startMs = nowMs;
      }
      request = requestAnimationFrame(onFrame);
    });
    return () => cancelAnimationFrame(request);
  }, [log]);
  return { getFramerate: useFunction(() => framerate.current) };
}
