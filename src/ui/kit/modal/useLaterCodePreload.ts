import { useEffect } from 'react';
import { loadAllLaterCode, loadCodeOfFirstScreen } from '../../../core/loadCode';
import { loadWithNetwork } from '../../../platform/waitForNetwork';
import { useFirstPause } from '../input/useFirstPause';
import * as lazyPopups from './lazyPopups';

const PAUSE_MS = 1000;

export function preloadLaterCode(): void {
  for (const popup of Object.values(lazyPopups)) void popup.preload();
  void loadAllLaterCode(loadWithNetwork);
}

/**
 * Lets the first popup open at once, also one that tells of a lost network, and the first press find all services whole.
 * It waits for the screen, to leave the network to a slow start.
 */
export function useLaterCodePreload(isScreenDrawn: boolean): void {
  useEffect(() => {
    if (isScreenDrawn) void loadCodeOfFirstScreen();
  }, [isScreenDrawn]);
  useFirstPause(isScreenDrawn, PAUSE_MS, preloadLaterCode);
}
