import { useChangeEffect } from '../hooks/useChangeEffect';
import { useFunction } from '../hooks/useFunction';
import { useLazyMemo } from '../hooks/useLazyMemo';
import { useLazyValue } from '../hooks/useLazyValue';
import { useSafeAwait } from '../hooks/useSafeAwait';
import type { AnimatedNode, Timing } from './AnimatedValue';
import { AnimatedValue } from './AnimatedValue';
import type { AnimationConfig } from './animationConfig';
import { commonAnimationConfig, instantAnimationConfig } from './animationConfig';

/** True is 1 and false is 0. */
export type AnimationTarget = number | boolean;

export interface TimedAnimation {
  start(onEnd?: Timing['onEnd']): void;
  stop(): void;
}

export function useAnimatedValue(initial: number): AnimatedValue {
  return useLazyValue(() => new AnimatedValue(initial));
}

/** A value that starts at the target and follows it from then on. */
export function useAnimation(target: AnimationTarget, config = commonAnimationConfig, animated = true): AnimatedValue {
  const value = useAnimatedValue(Number(target));
  useChangeEffect(() => {
    value.start({ target: Number(target), config: animated ? config : instantAnimationConfig });
  }, [target]);
  return value;
}

/** Makes animations of the value that are not started yet. */
export function useAnimatedTiming(value: AnimatedValue, config: AnimationConfig): (target: number) => TimedAnimation {
  return useFunction((target) => {
    let stop: (() => void) | undefined;
    return {
      start(onEnd) {
        stop = value.start({ target, config, onEnd });
      },
      stop: () => stop?.(),
    };
  });
}

/** `startAnimation` resolves with whether the value has arrived, and never after unmount. */
export function useAnimateValue(initial: number, config = commonAnimationConfig) {
  const animatedValue = useAnimatedValue(initial);
  const safeAwait = useSafeAwait();
  const startAnimation = useFunction((target: AnimationTarget) =>
    safeAwait(animatedValue.animateTo(Number(target), config)),
  );
  return { animatedValue, startAnimation };
}

/** Named values that move together. Each starts at its `initialValue`, or at 0; one without a target stays. */
export function useParallelAnimate<Name extends string>(
  settings: Readonly<Record<Name, AnimationConfig & { readonly initialValue?: number }>>,
) {
  const animatedValues = useLazyValue(() =>
    mapValues(settings, ({ initialValue = 0 }) => new AnimatedValue(initialValue)),
  );
  const safeAwait = useSafeAwait();
  const startAnimation = useFunction(async (targets: Partial<Record<Name, AnimationTarget>>, duration?: number) => {
    const arrivals = mapValues(settings, (config, name) => {
      const target = targets[name];
      const timing = { ...config, duration: duration ?? config.duration };
      return target === undefined || animatedValues[name].animateTo(Number(target), timing);
    });
    return (await safeAwait(Promise.all(Object.values(arrivals)))).every(Boolean);
  });
  return { animatedValues, startAnimation };
}

/** The ranges may be written in place: the results keep their identity while the numbers stay. */
export function useAnimationInterpolation<Name extends string>(
  inputRange: readonly number[],
  outputRanges: Readonly<Record<Name, readonly number[]>>,
  input: AnimatedNode,
): Record<Name, AnimatedNode> {
  return useLazyMemo(
    () => mapValues(outputRanges, (outputRange) => input.interpolate({ inputRange, outputRange })),
    [input, ...inputRange, ...Object.entries(outputRanges).flat(2)],
  );
}

function mapValues<Name extends string, Value, Result>(
  record: Readonly<Record<Name, Value>>,
  convert: (value: Value, name: Name) => Result,
): Record<Name, Result> {
  const names = Object.keys(record) as Name[];
  return Object.fromEntries(names.map((name) => [name, convert(record[name], name)])) as Record<Name, Result>;
}
