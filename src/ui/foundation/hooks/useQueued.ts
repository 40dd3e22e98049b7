/*
 * Makes one queue per component over the latest operation, and calls its `flush` on unmount. An
 * operation still running then never settles for the queue, because `useDisposable` withholds its
 * outcome.
 */
import type { QueueOptions } from '../../../core/queued';
import { queued } from '../../../core/queued';
import { useDisposable } from './useDisposable';
import { useLazyValue } from './useLazyValue';
import { useUnmountEffect } from './useUnmountEffect';

export function useQueued<Values extends unknown[], Result>(
  operation: (...values: Values) => Promise<Result>,
  options?: QueueOptions,
) {
  const latest = useDisposable(operation);
  const queue = useLazyValue(() => queued(latest, options));
  useUnmountEffect(queue.flush);
  return queue;
}
