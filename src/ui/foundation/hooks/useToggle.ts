import { useState } from 'react';
import { useLazyValue } from './useLazyValue';

export function useToggle(initial?: unknown) {
  const [state, setState] = useState(Boolean(initial));
  const actions = useLazyValue(() => ({
    on: () => setState(true),
    off: () => setState(false),
    toggle: () => setState((former) => !former),
    setState,
  }));
  return [state, actions] as const;
}

/** `toggle` flips the state once, and again only after `clear`. */
export function useOneTimeToggle(initial?: unknown) {
  const [state, { toggle }] = useToggle(initial);
  const actions = useLazyValue(() => {
    let hasFlipped = false;
    return {
      toggle(): void {
        if (!hasFlipped) toggle();
        hasFlipped = true;
      },
      clear(): false {
        hasFlipped = false;
        return false;
      },
    };
  });
  return [state, actions] as const;
}
