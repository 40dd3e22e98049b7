import { useState } from 'react';
import { seededRandom } from '../../../testing/seededRandom';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useTimer } from '../../../ui/foundation/hooks/useTimer';
import { nativeActionEmitter } from '../../../ui/kit/input/nativeActionEmitter';
import { NativeActionCaptureEvent } from '../../../ui/kit/input/nativeActions';

export type Fate = 'present' | 'disabled' | 'gone';

/** What becomes of the thing with this number, until the next upheaval. */
export type FateOf = (thing: number) => Fate;

const FATES: readonly Fate[] = ['present', 'present', 'present', 'present', 'present', 'disabled', 'gone'];
const THING_COUNT = 61;
const KEYS_BETWEEN = 24;
const LONGEST_DELAY_MS = 40;

/**
 * Deals all fates anew now and then. Keys start the timer, so that a slow machine sees as many upheavals for each key
 * as a fast one, and the page stands still for a picture.
 */
export function useUpheavals(seed: number): FateOf {
  const random = useLazyValue(() => seededRandom(seed));
  const [fateOf, setFateOf] = useState<FateOf>(() => () => 'present' as const);
  const { setTimer } = useTimer();
  useEventListener(
    NativeActionCaptureEvent,
    () => {
      // A key is pressed and released.
      if (random(2 * KEYS_BETWEEN) > 0) return;
      const fates = Array.from({ length: THING_COUNT }, () => FATES[random(FATES.length)]);
      setTimer(
        () => setFateOf(() => (thing: number) => fates[thing % THING_COUNT] ?? 'gone'),
        random(LONGEST_DELAY_MS),
      );
    },
    nativeActionEmitter,
  );
  return fateOf;
}
