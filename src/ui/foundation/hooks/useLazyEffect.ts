import type { DependencyList, EffectCallback } from 'react';
import { useEffect } from 'react';
import { useLazyMemo } from './useLazyMemo';

/** Runs after mount and whenever the list changes. The list names the reasons to run, not all that the effect reads. */
export function useLazyEffect(effect: EffectCallback, dependencies: DependencyList): void {
  // React compares only the common part of lists whose length has changed.
  const list = useLazyMemo(() => dependencies, dependencies);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller's list decides
  useEffect(effect, [list]);
}
