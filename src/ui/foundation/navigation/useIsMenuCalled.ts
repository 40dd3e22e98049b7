import { useContext, useSyncExternalStore } from 'react';
import { returnFalse } from '../../../core/stableDefaults';
import { listenToNothing, STBMenuContext } from './useSTBMenu';

/** Whether the menu lies over a screen that hides it otherwise. What stands there must make room. */
export function useIsMenuCalled(): boolean {
  const menu = useContext(STBMenuContext);
  return useSyncExternalStore(menu?.onStateChange ?? listenToNothing, menu?.isMenuCalled ?? returnFalse);
}
