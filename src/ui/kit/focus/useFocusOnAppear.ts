import { useOnAppear } from '../../foundation/navigation/useOnAppear';
import { useFocusParentUtility } from './useFocusParent';

/** Enters the enclosing focus parent each time the screen is shown. */
export function useFocusOnAppear(): void {
  const { focus } = useFocusParentUtility();
  useOnAppear(() => focus?.());
}
