import type { EffectCallback } from 'react';
import { useRef } from 'react';
import { useLazyEffect } from './useLazyEffect';

/** Runs the first time that the condition holds. Its cleanup waits for the unmount. */
export function useEffectOnceWhen(effect: EffectCallback, condition: boolean): void {
  const hasHeld = useRef(false);
  hasHeld.current ||= condition;
  const isDue = hasHeld.current;
  useLazyEffect(() => (isDue ? effect() : undefined), [isDue]);
}
