import { useEffect, useRef } from 'react';
import { SECOND_MS } from '../../../core/time';
import { useFunction } from './useFunction';

/** For developers only. The rate of the last frame alone, which shows a stutter that a second's average hides. */
export function useUIFramerateSampler() {
  const framerate = useRef(0);
  useEffect(() => {
    let formerMs: number | undefined;
    let request = requestAnimationFrame(function onFrame(nowMs) {
      const elapsedMs = nowMs - (formerMs ?? nowMs);
      if (elapsedMs > 0) framerate.current = Math.trunc(SECOND_MS / elapsedMs);
      formerMs = nowMs;
      request = requestAnimationFrame(onFrame);
    });
    return () => cancelAnimationFrame(request);
  }, []);
  return { getUIFramerate: useFunction(() => framerate.current) };
}
