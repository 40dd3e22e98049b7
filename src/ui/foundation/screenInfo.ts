import { useSyncExternalStore } from 'react';
import type { Size } from '../../model/pictures/Picture';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from './dimensions';

export interface ScreenInfo {
  /** In layout units. On big screens at least 1920 x 1080, and more in one direction where the window isn't 16:9. */
  readonly size: Size;
  /** CSS pixels for each layout unit. Pictures need `size * scale * devicePixelRatio` pixels. */
  readonly scale: number;
  readonly orientation: 'landscape' | 'portrait';
}

let current: { readonly window: Size; readonly info: ScreenInfo } | undefined;

/** Answers the same object until the window changes its size. */
export function getScreenInfo(): ScreenInfo {
  // A hidden frame reports no size at all.
  const width = window.innerWidth || 1;
  const height = window.innerHeight || 1;
  if (current?.window.width !== width || current.window.height !== height) {
    const scale = isBigScreen ? Math.min(width / dimensions.canvas.width, height / dimensions.canvas.height) : 1;
    const size = { width: Math.round(width / scale), height: Math.round(height / scale) };
    current = {
      window: { width, height },
      info: { size, scale, orientation: size.width > size.height ? 'landscape' : 'portrait' },
    };
  }
  return current.info;
}

function onResize(listener: () => void): () => void {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
}

export function useScreenInfo(): ScreenInfo {
  return useSyncExternalStore(onResize, getScreenInfo);
}
