import { parseColor, transparent } from '../../foundation/theme/color';

export interface ColorStop {
  readonly color: string;
  /** From 0 to 1. It counts only if every stop has one. */
  readonly location?: number;
  readonly opacity?: number;
}

/** The stops of a gradient in which one colour fades. */
export function calculateGradientColors(color: string, alphas: readonly number[]): string[] {
  return alphas.map((alpha) => transparent(color, alpha));
}

/** As a CSS gradient lists them, which spreads stops without a location evenly. */
export function formatColorStops(stops: readonly ColorStop[]): string {
  const areLocated = stops.every(({ location }) => location !== undefined);
  return stops
    .map(({ color, location = 0, opacity = 1 }) => {
      const faded = opacity === 1 ? color : transparent(color, parseColor(color).alpha * opacity);
      return areLocated ? `${faded} ${location * 100}%` : faded;
    })
    .join(', ');
}
