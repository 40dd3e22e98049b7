import type { DependencyList } from 'react';
import { useState } from 'react';
import { disposable } from '../../../core/cancellation';
import { useLazyEffect } from './useLazyEffect';

export interface RequestState<Data> {
  readonly isLoading: boolean;
  readonly error?: unknown;
  /** The former answer stays while a new request runs. */
  readonly data?: Data;
}

/** Asks after mount and whenever the list changes, while `enabled`. Only the latest request's outcome is stored. */
export function useAsyncRequest<Data>(
  request: () => Promise<Data>,
  dependencies: DependencyList = [],
  { enabled = true } = {},
): RequestState<Data> {
  const [state, setState] = useState<RequestState<Data>>({ isLoading: enabled });

  useLazyEffect(() => {
    // Switching it off drops a running request, and nothing else would end that one's wait.
    setState((former) => (former.isLoading === enabled ? former : { isLoading: enabled, data: former.data }));
    if (!enabled) return;
    const run = disposable(async () => request());
    run().then(
      (data) => setState({ isLoading: false, data }),
      (error: unknown) => setState({ isLoading: false, error }),
    );
    return run.dispose;
  }, [enabled, ...dependencies]);
  return state;
}
