import { useModalSlots } from './portals/ModalStack';

/** For screens that must pause their own keys or timers under a popup. A floating toast counts too. */
export function useAnyModalVisible(): boolean {
  return useModalSlots((slots) => slots.length > 0);
}
