import { accentColor } from '../../../../packages/brand/brand';
import { getTextColorOn, parseColor } from './color';
import type { RatingColors } from './ratingColors';

/** The version of the operator's stylings that this palette understands. */
export const paletteVersion = '5';

/** For what is black, white or grey under every styling. */
export const constColors = { white: '#FFFFFF', black: '#000000', gray: '#3B3B3B' };

const { white, black } = constColors;
const red = '#CB2828';

type OptionalColors = { readonly [State in 'active' | 'focused' | 'unfocused']?: string };

/**
 * `accent` is that of what a press acts on: whatever has the focus and, where nothing has it, the main action. Nothing
 * else is in it. What a styling says of a button's `background.focused` decides how its text is to be read. Icons have
 * the colour of the texts, so that a light styling needs to name only that.
 */
function createPalette(accent: string, label: string, styledButtons: Readonly<Record<string, unknown>> = {}) {
  const textOn = (kind: string) => {
    const { focused } = Object(Object(styledButtons[kind]).background);
    return getTextColorOn(typeof focused === 'string' ? focused : accent);
  };
  return {
    ...constColors,
    red,
    label1: label,
    icons: label,
    gradient1: { start: '#0D0B0B', stop: '#1E1E1E' },
    gradient2: { start: black, stop: black },
    background1: '#131031',
    background2: '#313436',
    background3: '#6F6F6F',
    background4: '#313436',
    background5: black,
    background6: black,
    base1: accent,
    base2: '#0CB072',
    base3: '#F1C410',
    error: red,
    menu: { base: accent, background: '#121314', text: white },
    overlayShade: 'rgba(0, 0, 0, 0.8)',
    playerOverlayShade: 'rgba(0, 0, 0, 0.65)',
    tile: {
      text: { focused: black, unfocused: white },
      background: { selected: accent, default: 'transparent' },
      placeholder: { background: '#313436' },
      checkbox: { border: '#C9C9C9' },
    },
    tallTile: { description: '#C3C4C4' },
    sportEventTile: { background: black, teamName: white },
    input: {
      background: { focused: white, unfocused: white, error: '#D6ACAC', success: '#ACD6BF' },
      text: { focused: black, unfocused: white },
    },
    progress: white,
    progressBackground: 'rgba(255, 255, 255, 0.5)',
    adProgress: '#FCB52A',
    userAvatar: { background: { placeholder: '#6F6F6F' } },
    paymentLabels: {
      canceled: '#6F6F6F',
      failed: '#FF2D55',
      unpaid: '#5856D6',
      paymentFailed: '#FF2D55',
      pending: '#FF9500',
      success: '#0CB072',
      gracePeriod: '#5A00FF',
    },
    channelTile: { channelIcon: { lcn: { default: '#6F6F6F' } } },
    button: {
      primary: {
        background: { focused: accent, unfocused: white, selected: white, special: '#FCB52A' },
        fill: { selected: 'rgba(255, 255, 255, 0.2)' },
        text: { focused: textOn('primary'), unfocused: white, selected: white },
      },
      secondary: {
        background: { focused: accent, unfocused: white },
        text: { focused: textOn('secondary'), unfocused: white },
      },
      tertiary: {
        background: { focused: accent, unfocused: white },
        text: { focused: textOn('tertiary'), unfocused: white },
      },
      quaternary: {
        background: { focused: { start: accent, stop: accent }, unfocused: white },
        text: { focused: textOn('quaternary'), unfocused: white },
      },
      destructive: {
        background: { focused: red, unfocused: 'rgba(203, 40, 40, 0.3)' },
        text: { focused: white, unfocused: white },
      },
    },
    channelIcon: { background: '#343434', text: { numberInput: white } },
    popup: { background: { top: '#343434', bottom: '#4A4A4A' } },
    epg: {
      unfocused: white,
      focused: accent,
      timebar: { past: white, future: black },
      grid: { channelIcon: {} as OptionalColors, tile: {} as OptionalColors },
      list: { channelIcon: {} as OptionalColors },
    },
    toggleSwitch: { active: white, notActive: '#6F6F6F' },
    notificationsPanel: { background: '#212131', button: 'rgba(255, 255, 255, 0.1)' },
    table: { borderCell: '#979797' },
    recordingLimitations: { text: white, background: 'rgba(255, 255, 255, 0.5)' },
    subscriptions: {
      discount: { background: '#00B36C', text: white },
      oneTimeSub: { text: white },
      planTileBorder: '#554998',
    },
    tags: { liveBroadcastNow: white, liveBroadcastFuture: '#6F6F6F', new: '#313436', now: white },
    parentalRatingIcons: {} as RatingColors,
    fingerprint: { text: white, background: 'transparent' },
    seeMoreNavigationArrow: { text: white, icon: white },
  };
}

export type Palette = ReturnType<typeof createPalette>;

/** In force without a styling, and the template of what one may change: its dotted keys are paths of this record. */
export const builtInPalette = createPalette(accentColor, white);

/**
 * The built-in palette with the styling's texts at the paths that both have, and whether there was such a text. Where a
 * styling names the accent alone (`base1`), all that is drawn in it follows, and a text follows the colour below it.
 * Throws for one that is no colour.
 */
export function getColorPaletteFromObject(styling: unknown): [palette: Palette, isStyled: boolean] {
  let isStyled = false;

  function overlay(builtIn: string | object, styled: unknown): string | object {
    if (typeof builtIn === 'string') {
      if (typeof styled !== 'string') return builtIn;
      parseColor(styled);
      isStyled = true;
      return styled;
    }
    if (typeof styled !== 'object' || styled === null) return builtIn;
    return Object.fromEntries(
      Object.entries(builtIn).map(([name, value]) => [name, overlay(value, Reflect.get(styled, name))]),
    );
  }

  const { base1, label1, button } = Object(styling);
  const template = createPalette(
    typeof base1 === 'string' ? base1 : accentColor,
    typeof label1 === 'string' ? label1 : white,
    Object(button),
  );
  return [overlay(template, styling) as Palette, isStyled];
}
