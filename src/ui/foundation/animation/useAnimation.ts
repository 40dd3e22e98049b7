import { useChangeEffect } from '../hooks/useChangeEffect';
import { useLazyMemo } from '../hooks/useLazyMemo';
import { useLazyValue } from '../hooks/useLazyValue';
import type { AnimatedNode } from './AnimatedValue';
import { AnimatedValue } from './AnimatedValue';
import { commonAnimationConfig, instantAnimationConfig } from './animationConfig';

/** True is 1 and false is 0. */
export type AnimationTarget = number | boolean;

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
