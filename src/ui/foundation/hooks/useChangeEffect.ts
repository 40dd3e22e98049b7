import type { DependencyList, EffectCallback } from 'react';
import { useRef } from 'react';
import { compareArrays } from '../../../core/lists';
import { useLazyEffect } from './useLazyEffect';

/** Runs whenever the list changes, never for the first render. */
export function useChangeEffect(effect: EffectCallback, dependencies: DependencyList): void {
  const handled = useRef<DependencyList>(undefined);
  useLazyEffect(() => {
    const former = handled.current;
    handled.current = dependencies;
    // The same list again: React has only reconnected the effects of a tree that it had hidden.
    return former && !compareArrays(former, dependencies) ? effect() : undefined;
  }, dependencies);
}
