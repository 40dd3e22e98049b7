import { mw } from '../../../core/mw';
import { UserInactivityState } from '../../../services/inactivity/inactivityEvents';
import { useEventListener } from '../../foundation/hooks/useEventListener';

/** Calls back when nobody has reacted to the warning. */
export function useInactivityListener(callback: () => void, enabled = true): void {
  useEventListener(UserInactivityState.Inactive, callback, mw.inactivityMonitor, enabled);
}
