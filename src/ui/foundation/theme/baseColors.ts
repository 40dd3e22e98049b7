import { clear } from './color';
import { accountColors } from './colors/accountColors';
import { browseColors } from './colors/browseColors';
import { commerceColors } from './colors/commerceColors';
import { controlColors } from './colors/controlColors';
import { frameColors } from './colors/frameColors';
import { guideColors } from './colors/guideColors';
import { playerColors } from './colors/playerColors';
import { withShades } from './colors/shades';
import type { Palette } from './palette';

export const constColors = { black: 'black', white: 'white', transparent: clear };

export type BaseColors = ReturnType<typeof createBaseColors>;

/** The colour tree: the one place that decides which colour of the palette each element takes. */
export function createBaseColors(palette: Palette) {
  const shades = withShades(palette);
  return {
    ...frameColors(shades),
    ...controlColors(shades),
    ...browseColors(shades),
    ...guideColors(shades),
    ...playerColors(shades),
    ...accountColors(shades),
    ...commerceColors(shades),
  };
}
