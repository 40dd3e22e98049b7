import type { CSSProperties } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { transparent } from '../../ui/foundation/theme/color';
import { useBrowseTheme } from '../browse/browseTheme';

const { opacity } = dimensions;

const colors = {
  '--swimlane-title-color': 'white',
  '--text': 'white',
  '--description': transparent('white', opacity.xhigh),
  '--deep-shade': transparent('black', opacity.xxhigh),
  '--shade': transparent('black', opacity.high),
};

/** For tiles over a moving picture, whose shade is dark under every styling. */
export function usePictureTheme(): CSSProperties {
  return { ...useBrowseTheme(), ...colors } as CSSProperties;
}
