import { useState } from 'react';
import { useFunction } from './useFunction';
import { useSafeAwait } from './useSafeAwait';

export interface AsyncCallbackState {
  readonly isLoading: boolean;
  /** Null unless the operation has failed. */
  readonly error: unknown;
  readonly isSuccess: boolean;
}

const IDLE: AsyncCallbackState = { isLoading: false, error: null, isSuccess: false };

/** `callback` never rejects: a failure resolves to nothing and shows in `error`. The last call to settle decides. */
export function useAsyncCallback<Values extends unknown[], Result>(operation: (...values: Values) => Promise<Result>) {
  const [state, setState] = useState(IDLE);
  const safeAwait = useSafeAwait();

  const callback = useFunction(async (...values: Values): Promise<Result | undefined> => {
    setState({ ...IDLE, isLoading: true });
    try {
      const result = await safeAwait(operation(...values));
      setState({ ...IDLE, isSuccess: true });
      return result;
    } catch (error) {
      setState({ ...IDLE, error });
      return undefined;
    }
  });
  const resetState = useFunction(() => setState(IDLE));
  return { ...state, callback, resetState };
}
