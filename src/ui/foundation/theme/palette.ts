import { parseColor } from './color';

/** The version of the operator's stylings that this palette understands. */
export const paletteVersion = '5';

/** In force without a styling, and the template of what one may change: its dotted keys are paths of this record. */
export const builtInPalette = {
  white: '#FFFFFF',
  black: '#000000',
  gray: '#3B3B3B',
  red: '#CB2828',
  label1: '#FFFFFF',
  gradient1: { start: '#0D0B0B', stop: '#1E1E1E' },
  gradient2: { start: '#000000', stop: '#000000' },
  background2: '#313436',
  base1: '#23BED5',
  base3: '#F1C410',
  error: '#CB2828',
  overlayShade: 'rgba(0, 0, 0, 0.8)',
  playerOverlayShade: 'rgba(0, 0, 0, 0.65)',
  tile: {
    text: { focused: '#000000', unfocused: '#FFFFFF' },
    background: { selected: '#23BED5', default: 'transparent' },
    placeholder: { background: '#313436' },
  },
  input: {
    background: { focused: '#FFFFFF', unfocused: '#FFFFFF', error: '#D6ACAC' },
    text: { focused: '#000000', unfocused: '#FFFFFF' },
  },
  progress: '#0085FF',
  progressBackground: 'rgba(255, 255, 255, 0.5)',
  channelTile: { background: '#313436', text: '#FFFFFF', channelIcon: { lcn: { default: '#6F6F6F' } } },
  button: {
    primary: {
      background: { focused: '#23BED5', unfocused: '#FFFFFF', special: '#FCB52A' },
      text: { focused: '#000000', unfocused: '#FFFFFF' },
    },
    secondary: {
      background: { focused: '#23BED5', unfocused: '#FFFFFF' },
      text: { focused: '#000000', unfocused: '#FFFFFF' },
    },
  },
  channelIcon: { background: '#343434' },
  popup: { background: { top: '#343434' } },
  tags: { liveBroadcastNow: '#CB2828', new: '#0078FF', now: '#FF007D' },
};

export type Palette = typeof builtInPalette;

interface ColorGroup {
  readonly [name: string]: string | ColorGroup;
}

/** The built-in palette with the styling's texts at the paths that both have. Throws for a text that is no colour. */
export function getColorPaletteFromObject(styling: unknown): Palette {
  return overlay(builtInPalette, styling) as Palette;
}

function overlay(builtIn: string | ColorGroup, styled: unknown): string | ColorGroup {
  if (typeof builtIn === 'string') {
    if (typeof styled !== 'string') return builtIn;
    parseColor(styled);
    return styled;
  }
  if (typeof styled !== 'object' || styled === null) return builtIn;
  const group: Record<string, string | ColorGroup> = {};
  for (const [name, value] of Object.entries(builtIn)) group[name] = overlay(value, Reflect.get(styled, name));
  return group;
}
