import { useReducer } from 'react';

/** `forceUpdateState` is another value after each `forceUpdate`, for dependency lists. */
export function useForceUpdate() {
  const [forceUpdateState, forceUpdate] = useReducer((count: number) => count + 1, 0);
  return { forceUpdate, forceUpdateState };
}
