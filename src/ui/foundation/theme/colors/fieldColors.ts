import { isBigScreen } from '../../../../platform/flags';
import { opacity } from '../../scales';
import { transparent } from '../color';
import type { Shades } from './shades';

/** Buttons and inputs. */
export function fieldColors(palette: Shades) {
  const { black, label1, button, fadedWhite, fadedLabel } = palette;
  return {
    button,
    input: {
      background: {
        focused: palette.input.background.focused,
        unfocused: isBigScreen
          ? transparent(palette.input.background.unfocused, opacity.xxlow)
          : transparent(palette.input.background.unfocused, opacity.xlow),
        withoutTransparency: black,
        error: palette.input.background.error,
        success: palette.input.background.success,
      },
      text: palette.input.text,
      // Any fainter, and it can't be read on the field's own tint.
      placeholder: { focused: transparent(palette.input.text.focused, opacity.medium), unfocused: fadedWhite.medium },
      label: label1,
      // Lighter than the red of a surface, as a letter has to be.
      required: '#F07070',
    },
    focusableTextInput: {
      border: { focused: label1, unfocused: fadedLabel.xlow, error: palette.error, success: palette.base2 },
      text: { focused: label1, unfocused: label1 },
    },
    form: { underline: fadedWhite.medium, separator: fadedWhite.xlow },
  };
}
