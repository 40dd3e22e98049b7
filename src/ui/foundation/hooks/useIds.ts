import { useId, useReducer } from 'react';
import { getRandomString } from '../../../core/random';
import { useLazyValue } from './useLazyValue';

const SHORT_ID_LENGTH = 8;

/** A counter in state, for use as a key that refreshes something. */
export function useIntId(initial = 0) {
  const [id, increment] = useReducer((count: number) => count + 1, initial);
  return { id, increment };
}

export function useUniqueId(prefix = ''): string {
  const id = useId();
  return useLazyValue(() => prefix + id);
}

export function useShortId(prefix = ''): string {
  return useLazyValue(() => prefix + getRandomString(SHORT_ID_LENGTH));
}
