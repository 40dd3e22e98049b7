import { opacity } from '../../scales';
import { transparent } from '../color';
import type { Palette } from '../palette';

type Faded = Record<keyof typeof opacity, string>;

export function fade(color: string): Faded {
  return Object.fromEntries(Object.entries(opacity).map(([step, alpha]) => [step, transparent(color, alpha)])) as Faded;
}

export type Shades = ReturnType<typeof withShades>;

/** The palette, and the colours that the tree fades again and again at each step of opacity. */
export function withShades(palette: Palette) {
  return {
    ...palette,
    fadedWhite: fade(palette.white),
    fadedBlack: fade(palette.black),
    fadedLabel: fade(palette.label1),
    fadedIcons: fade(palette.icons),
    fadedTileText: fade(palette.tile.text.unfocused),
  };
}
