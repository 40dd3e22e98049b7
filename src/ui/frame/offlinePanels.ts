import { useEffect, useSyncExternalStore } from 'react';
import { EventEmitter } from '../../core/EventEmitter';
import { useIsScreenFocused } from '../foundation/navigation/useIsScreenFocused';

const changes = new EventEmitter<{ change: [] }>();
let panels = 0;

function addPanels(count: number): void {
  panels += count;
  changes.notify('change');
}

const subscribe = (listener: () => void) => changes.on('change', listener);
const hasPanel = () => panels > 0;

/** While `isTelling`, a panel in place of the picture says that there is no connection, unless its screen is out of sight. */
export function useOfflinePanel(isTelling: boolean): void {
  const isRead = useIsScreenFocused().isScreenFocused && isTelling;
  useEffect(() => {
    if (!isRead) return;
    addPanels(1);
    return () => addPanels(-1);
  }, [isRead]);
}

/** Then the notice over every screen would only say it again. */
export function useHasOfflinePanel(): boolean {
  return useSyncExternalStore(subscribe, hasPanel);
}
