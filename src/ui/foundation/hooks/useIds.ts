import { useReducer } from 'react';

/** A counter in state, for use as a key that refreshes something. */
export function useIntId(initial = 0) {
  const [id, increment] = useReducer((count: number) => count + 1, initial);
  return { id, increment };
}
