import { useSyncExternalStore } from 'react';
import { modalStack } from './ModalStack';

const subscribe = (listener: () => void) => modalStack.on('changed', listener);
const isAnyVisible = () => modalStack.findTop() !== undefined;

/** For screens that must pause their own keys or timers under a popup. */
export function useAnyModalVisible(): boolean {
  return useSyncExternalStore(subscribe, isAnyVisible);
}
