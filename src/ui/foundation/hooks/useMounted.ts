/*
 * A ref that is true from the mount effect until its cleanup, and so still false during the first
 * render.
 */
import type { RefObject } from 'react';
import { useEffect, useRef } from 'react';

export function useMounted(): Readonly<RefObject<boolean>> {
  const mounted = useRef(false);
  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);
  return mounted;
}
