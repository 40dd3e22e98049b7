import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { useFocusParent } from '../../ui/kit/focus/useFocusParent';

interface SelectionFocus {
  readonly isSelecting: boolean;
  readonly isDeleting: boolean;
  /** The focus is somewhere else, and stays there. */
  readonly isAway?: boolean;
}

/** Takes the focus along when a selection opens and closes its menu. A deletion has none, and leads to the list. */
export function useSelectionFocus({ isSelecting, isDeleting, isAway }: SelectionFocus) {
  const [onMenuReady, focusMenu] = useFocusParent();
  const [onListReady, focusList] = useFocusParent();
  useChangeEffect(() => {
    if (!isAway) (isDeleting ? focusList : focusMenu)();
  }, [isSelecting]);
  return { onMenuReady, onListReady };
}
