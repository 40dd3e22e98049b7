import { useSyncExternalStore } from 'react';
import { isDesktopBrowser, isWebOS } from '../../../platform/flags';

let isCursorShown = false;
const listeners = new Set<() => void>();
let isWatching = false;

function setCursorShown(isShown: boolean): void {
  if (isShown === isCursorShown) return;
  isCursorShown = isShown;
  for (const listener of listeners) listener();
}

/** Watches for the rest of the run, because the set tells only of changes. */
function subscribe(listener: () => void) {
  if (isWebOS && !isWatching) {
    isWatching = true;
    document.addEventListener('cursorStateChange', (event) => {
      setCursorShown((event as CustomEvent<{ visibility?: boolean } | null>).detail?.visibility === true);
    });
    // The cursor may have been on since before the start.
    document.addEventListener('mousemove', (event) => (event.movementX || event.movementY) && setCursorShown(true));
  }
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

const getCursorShown = () => isCursorShown;

/** `isOn` while the cursor of a webOS pointer remote is shown. */
function useMagicRemote(): { readonly isOn: boolean } {
  return { isOn: useSyncExternalStore(subscribe, getCursorShown) };
}

/** Whether the viewer points at things now. */
export function useIsMouseEnabled(): boolean {
  return useMagicRemote().isOn || isDesktopBrowser;
}
