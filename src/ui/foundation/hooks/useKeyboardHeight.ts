import { useSyncExternalStore } from 'react';
import { getScreenInfo } from '../screenInfo';

/** How much of the window an on-screen keyboard covers, in layout units. 0 where it shrinks the window instead. */
export function useKeyboardHeight(): number {
  return useSyncExternalStore(onViewportResize, getKeyboardHeight);
}

function onViewportResize(listener: () => void): () => void {
  window.visualViewport?.addEventListener('resize', listener);
  return () => window.visualViewport?.removeEventListener('resize', listener);
}

function getKeyboardHeight(): number {
  const viewport = window.visualViewport;
  if (!viewport) return 0;
  // A pinch shrinks the viewport too, by its scale.
  const covered = Math.floor(window.innerHeight - viewport.height * viewport.scale);
  return Math.max(0, Math.round(covered / getScreenInfo().scale));
}
