import { useContext, useMemo, useState } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { focusManager } from './FocusManager';
import type { FocusOptions, FocusParentHandle } from './FocusParent';
import { FocusParentContext } from './FocusParent';
import { ParentHandles } from './ParentHandles';

/**
 * Give `onReady` to a `FocusParent`; `focus` then enters it. A call that comes before the parent is mounted waits for
 * it, the latest one only. Who wraps `onReady` must pass on what it answers.
 */
export function useFocusParent() {
  const [handles] = useState(() => new ParentHandles());
  const [ready, setReady] = useState(false);
  const onReady = useFunction((handle: FocusParentHandle) => {
    const remove = handles.onReady(0, handle);
    setReady(true);
    return () => {
      remove();
      setReady(handles.isReady(0));
    };
  });
  const focus = useFunction((options?: FocusOptions) => handles.focus(0, options));
  return [onReady, focus, ready] as const;
}

/** The same for a list of parents: `onReady={(handle) => onReady(index, handle)}`. */
export function useFocusParents() {
  const [handles] = useState(() => new ParentHandles());
  return [handles.onReady, handles.focus] as const;
}

/** `focus` enters the enclosing parent, and is missing where there is none. */
export function useFocusParentUtility(): Partial<FocusParentHandle> {
  let node = useContext(FocusParentContext);
  while (node?.getProps().isGuard) node = node.parent;
  return useMemo(
    () => (node ? { focus: (options) => void focusManager.focusParent(node, options?.enterStrategy) } : {}),
    [node],
  );
}
