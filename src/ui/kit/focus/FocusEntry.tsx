import type { RefObject } from 'react';
import { useEffect } from 'react';
import { useFocusEntry } from './useFocusEntry';

/** For an element that the start draws too, where nothing has been opened yet. It needs a `tabIndex` of -1. */
export function FocusEntry({ target }: { readonly target: RefObject<HTMLElement | null> }) {
  const enter = useFocusEntry()?.ref;
  useEffect(() => void enter?.(target.current), [enter, target]);
  return null;
}
