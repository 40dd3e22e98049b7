import type { RefObject } from 'react';
import { useInsertionEffect, useRef } from 'react';

/** Turns true at unmount, before any cleanup runs. */
export function useUnmounted(): Readonly<RefObject<boolean>> {
  const unmounted = useRef(false);
  // The one kind of effect that is cleaned up first, and not when a suspended tree is merely hidden.
  useInsertionEffect(() => {
    unmounted.current = false;
    return () => {
      unmounted.current = true;
    };
  }, []);
  return unmounted;
}
