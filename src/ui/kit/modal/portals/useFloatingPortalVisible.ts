import { useSyncExternalStore } from 'react';
import { TopLevelPortalManager } from './TopLevelPortalManager';
import { TopLevelPortalEvent, TopLevelPortalType } from './TopLevelPortalType';

const subscribe = (listener: () => void) =>
  TopLevelPortalManager.getInstance().on(TopLevelPortalEvent.Change, listener);
const isFloating = () => TopLevelPortalManager.getInstance().getCurrentPortal() === TopLevelPortalType.Floating;

export function useFloatingPortalVisible(): boolean {
  return useSyncExternalStore(subscribe, isFloating);
}
