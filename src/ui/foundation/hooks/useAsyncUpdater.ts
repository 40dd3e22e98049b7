/*
 * Numbers its loads so that only the latest one can store its answer or end `loading`, while
 * `useSafeAwait` withholds outcomes after unmounting.
 */
import { useRef, useState } from 'react';
import { useEffectOnce } from './useEffectOnce';
import { useFunction } from './useFunction';
import { useSafeAwait } from './useSafeAwait';

/** Loads after mount and at each `update`, which never rejects. A failure, or an overtaken answer, leaves the state. */
export function useAsyncUpdater<Value>(load: () => Promise<Value>, onError?: (error: unknown) => void) {
  const [state, setState] = useState<Value>();
  const [loading, setLoading] = useState(true);
  const loadCount = useRef(0);
  const safeAwait = useSafeAwait();

  const update = useFunction(async (): Promise<void> => {
    const ownLoad = ++loadCount.current;
    setLoading(true);
    try {
      const value = await safeAwait(load());
      // Wrapped because React would call a value that is itself a function as an updater.
      if (ownLoad === loadCount.current) setState(() => value);
    } catch (error) {
      onError?.(error);
    } finally {
      // An overtaken load must leave `loading` on, since the newer one is still running.
      if (ownLoad === loadCount.current) setLoading(false);
    }
  });
  const clear = useFunction(() => setState(undefined));
  useEffectOnce(() => void update());
  return { state, loading, update, clear };
}
