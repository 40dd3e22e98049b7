import { useLazyValue } from '../hooks/useLazyValue';
import { AnimatedValue } from './AnimatedValue';

export function useAnimatedValue(initial: number): AnimatedValue {
  return useLazyValue(() => new AnimatedValue(initial));
}
