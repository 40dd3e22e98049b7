import { transparent } from '../../foundation/theme/color';

/** The stops of a gradient in which one colour fades. */
export function calculateGradientColors(color: string, alphas: readonly number[]): string[] {
  return alphas.map((alpha) => transparent(color, alpha));
}
