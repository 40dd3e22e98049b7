import { useEffect } from 'react';
import { useDelayedLoading } from '../../ui/foundation/hooks/useDelayedLoading';

/** True once the condition has held for a while. */
export function useLasting(condition: boolean, delayMs: number): boolean {
  const { loading: hasLasted, startLoading, stopLoading } = useDelayedLoading(delayMs);
  useEffect(() => (condition ? startLoading() : stopLoading()), [condition, startLoading, stopLoading]);
  return condition && hasLasted;
}
