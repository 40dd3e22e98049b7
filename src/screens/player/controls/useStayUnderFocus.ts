import { useRef } from 'react';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';

/**
 * A button never vanishes from under the focus. One that is no longer offered stays, disabled, until the viewer has moved
 * on. It tells each change of its focus.
 */
export function useStayUnderFocus(isOffered: boolean) {
  const hasFocus = useRef(false);
  const { forceUpdate } = useForceUpdate();
  const onFocusStateChanged = (isFocused: boolean) => {
    hasFocus.current = isFocused;
    if (!isOffered) forceUpdate();
  };
  return { isShown: isOffered || hasFocus.current, onFocusStateChanged };
}
