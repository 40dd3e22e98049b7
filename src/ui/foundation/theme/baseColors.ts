import { clear } from './color';
import { fieldColors } from './colors/fieldColors';
import { frameColors } from './colors/frameColors';
import { withShades } from './colors/shades';
import { signInColors } from './colors/signInColors';
import { tileColors } from './colors/tileColors';
import type { Palette } from './palette';

export const constColors = { black: 'black', white: 'white', transparent: clear };

export type BaseColors = ReturnType<typeof createBaseColors>;

/**
 * The colour tree decides which colour of the palette each element takes. These are the colours of the first screens;
 * `LaterStylesUpdater` has those of all.
 */
export function createBaseColors(palette: Palette) {
  const shades = withShades(palette);
  return {
    shades,
    ...frameColors(shades),
    ...fieldColors(shades),
    ...tileColors(shades),
    ...signInColors(shades),
  };
}
