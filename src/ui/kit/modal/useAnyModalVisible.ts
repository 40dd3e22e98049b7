import { useModalSlots } from './portals/ModalStack';

/** For screens that must pause their own keys or timers under a popup. Below a toast, the viewer goes on using them. */
export function useAnyModalVisible(): boolean {
  return useModalSlots((slots) => slots.some(({ isBlocking }) => isBlocking));
}
