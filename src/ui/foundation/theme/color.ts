import { processColor } from 'react-native';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';

/** Throws for a text that is no colour. */
export function parseColor(color: string): { red: number; green: number; blue: number } {
  const argb = processColor(color);
  if (typeof argb !== 'number') throw new MWError(MWErrorType.ParsingError, `"${color}" is not a colour`);
  return { red: (argb >> 16) & 0xff, green: (argb >> 8) & 0xff, blue: argb & 0xff };
}

/** Replaces the colour's alpha. */
export function transparent(color: string, alpha: number): string {
  if (color === 'transparent') return color;
  const { red, green, blue } = parseColor(color);
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}
