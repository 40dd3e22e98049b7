import type { BaseColors } from './baseColors';
import type { BaseImages } from './baseImages';
import { accountColors } from './colors/accountColors';
import { browseColors } from './colors/browseColors';
import { commerceColors } from './colors/commerceColors';
import { controlColors } from './colors/controlColors';
import { guideColors } from './colors/guideColors';
import { playerColors } from './colors/playerColors';
import { StylesUpdater } from './StylesUpdater';

export type AllColors = ReturnType<typeof addLaterColors>;

/** To the colours of the first screens. */
export function addLaterColors(colors: BaseColors) {
  const { shades } = colors;
  return {
    ...colors,
    ...controlColors(shades),
    ...browseColors(shades),
    ...guideColors(shades),
    ...playerColors(shades),
    ...accountColors(shades),
    ...commerceColors(shades),
  };
}

let latest: { readonly base: BaseColors; readonly all: AllColors } | undefined;

function findAllColors(base: BaseColors): AllColors {
  if (latest?.base !== base) latest = { base, all: addLaterColors(base) };
  return latest.all;
}

/** Knows the colours of all screens. Whatever the first screens show does with a `StylesUpdater`, as a start must. */
export class LaterStylesUpdater<Styles> extends StylesUpdater<Styles> {
  constructor(styleCreator: (colors: AllColors, images: BaseImages) => Styles) {
    super((colors, images) => styleCreator(findAllColors(colors), images));
  }
}
