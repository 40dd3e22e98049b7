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
