import type { ModalSlot } from './portals/ModalStack';
import { modalStack, useModalSlots } from './portals/ModalStack';

const hasBlocking = (slots: readonly ModalSlot[]) => slots.some(({ isBlocking }) => isBlocking);

export const isAnyModalVisible = () => hasBlocking(modalStack.slots);

/** For screens that must pause their own keys or timers under a popup. Below a toast, the viewer goes on using them. */
export function useAnyModalVisible(): boolean {
  return useModalSlots(hasBlocking);
}
