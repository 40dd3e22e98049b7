import { useRef } from 'react';
import { boProxy } from '../../backoffice/core/boProxy';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { isTV } from '../../platform/flags';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { KeyState, NativeActionEvent } from '../../ui/kit/input/nativeActions';
import { modalStack } from '../../ui/kit/modal/portals/ModalStack';

/** Reports the keys that a viewer uses over a picture. What goes to a dialog above it may be a PIN, and stays here. */
export function useKeyReports(): void {
  const { isScreenFocused } = useIsScreenFocused();
  // The last digit closes the dialog before its key comes up.
  const isSecret = useRef(false);
  const report = ({ action, keyState = KeyState.KeyUp }: NativeActionEvent) => {
    isSecret.current ||= modalStack.slots.some(({ isBlocking }) => isBlocking);
    if (keyState !== KeyState.KeyUp) return;
    if (!isSecret.current) boProxy.reporter.notifyUIEvent(UIEvent.RCUPressed, action);
    isSecret.current = false;
  };
  useEventListener(NativeActionEvent, report, nativeActionEmitter, isTV && isScreenFocused);
}
