import { useRef, useState } from 'react';
import { useFunction } from './useFunction';
import { useSafeAwait } from './useSafeAwait';

/** State that is set from a promise, or cleared without one. An answer that a later call has overtaken isn't stored. */
export function useAsyncState<Value>(initiallyLoading = false) {
  const [state, setValue] = useState<Value>();
  const [loading, setLoading] = useState(initiallyLoading);
  const callCount = useRef(0);
  const safeAwait = useSafeAwait();

  const setState = useFunction(async (work?: Promise<Value | undefined>): Promise<void> => {
    const call = ++callCount.current;
    setLoading(work !== undefined);
    try {
      const value = work && (await safeAwait(work));
      if (call === callCount.current) setValue(() => value);
    } finally {
      if (call === callCount.current) setLoading(false);
    }
  });
  return { state, loading, setState };
}
