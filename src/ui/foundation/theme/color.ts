import { processColor } from 'react-native';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';

export const clear: string = 'transparent';

/** Throws for a text that is no colour. */
export function parseColor(color: string): { red: number; green: number; blue: number; alpha: number } {
  const argb = processColor(color);
  if (typeof argb !== 'number') throw new MWError(MWErrorType.ParsingError, `"${color}" is not a colour`);
  const alpha = Math.round((argb >>> 24) / 2.55) / 100;
  return { red: (argb >> 16) & 0xff, green: (argb >> 8) & 0xff, blue: argb & 0xff, alpha };
}

/** Replaces the colour's alpha. */
export function transparent(color: string, alpha: number): string {
  if (color === clear) return color;
  const { red, green, blue } = parseColor(color);
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}

/**
 * The same to the eye. Chromium gives a text on an opaque background a layer of its own: in a list that slides, each
 * move of the focus would then draw most of the items anew.
 */
export function almostOpaque(color: string): string {
  return color === clear || parseColor(color).alpha < 1 ? color : transparent(color, 0.99);
}

/** Takes the ratio off the colour's HSL lightness; hue, saturation and alpha stay. */
export function darken(color: string, ratio: number): string {
  const { red, green, blue, alpha } = parseColor(color);
  const lightness = (Math.max(red, green, blue) + Math.min(red, green, blue)) / 2;
  const darker = lightness * (1 - ratio);
  // At one saturation, a channel's distance from the lightness grows with the room to the nearer of black and white.
  const room = (level: number) => Math.min(level, 255 - level);
  const spread = room(darker) / (room(lightness) || 1);
  const channels = [red, green, blue].map((channel) => Math.round(darker + (channel - lightness) * spread));
  return `rgba(${channels.join(', ')}, ${alpha})`;
}
