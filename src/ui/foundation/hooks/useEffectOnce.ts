import type { EffectCallback } from 'react';
import { useEffect } from 'react';

export function useEffectOnce(effect: EffectCallback): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the first render's effect runs
  useEffect(effect, []);
}
