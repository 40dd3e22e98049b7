import { isBigScreen } from '../../../../platform/flags';
import { opacity } from '../../scales';
import { clear, darken, getTextColorOn, transparent } from '../color';
import type { Shades } from './shades';

/** Switches, selectors and lists. */
export function controlColors(palette: Shades) {
  const { white, black, label1, base1, button, fadedWhite, fadedLabel } = palette;
  return {
    iconRound: { background: palette.background3 },
    toggleSwitch: {
      active: palette.toggleSwitch.active,
      notActive: palette.toggleSwitch.notActive,
      knob: button.primary.background.focused,
      icon: button.primary.text.focused,
      focused: button.primary.background.focused,
    },
    checkbox: { icon: { focused: black, unfocused: white }, background: white },
    listView: {
      item: {
        label: isBigScreen ? fadedLabel.medium : fadedLabel.xhigh,
        leftIcon: isBigScreen ? fadedLabel.medium : palette.fadedIcons.xhigh,
        rightIcon: fadedLabel.xlow,
        selected: { leftIcon: isBigScreen ? label1 : palette.icons },
        focused: { background: palette.menu.base, label: getTextColorOn(palette.menu.base) },
      },
    },
    slider: {
      segment: {
        belowValue: base1,
        aboveValue: white,
        belowSelectableMin: darken(base1, 0.4),
        aboveSelectableMax: darken(white, 0.4),
        mark: palette.base3,
      },
    },
    label: { error: { background: palette.red, text: white } },
    elipseSwitch: { background: palette.background5, text: label1, border: label1, separator: fadedLabel.xxxlow },
    selectionMenu: { text: { active: button.primary.text.unfocused, selected: button.primary.text.focused } },
    pinKeyboard: {
      headerBackground: palette.popup.background.bottom,
      message: fadedLabel.xhigh,
      pinPadBackground: palette.popup.background.top,
      cancel: { text: label1 },
      button: {
        text: label1,
        focused: { text: button.primary.text.focused, background: button.primary.background.focused },
      },
    },
    table: {
      background: transparent(palette.background2, opacity.xxlow),
      secondaryBackground: fadedWhite.xxlow,
      backgroundSuccess: palette.paymentLabels.success,
      backgroundFailure: palette.paymentLabels.failed,
      backgroundPending: palette.paymentLabels.pending,
      backgroundCanceled: palette.paymentLabels.canceled,
      backgroundSeparator: palette.paymentLabels.canceled,
      backgroundPaymentFailed: palette.paymentLabels.paymentFailed,
      backgroundUnpaid: palette.paymentLabels.unpaid,
      borderHeadCell: fadedWhite.medium,
      borderCell: transparent(palette.table.borderCell, opacity.xlow),
      text: white,
    },
    calendar: {
      backgroundColor: clear,
      text: { unfocused: button.primary.text.unfocused, focused: button.primary.text.focused },
      separator: palette.background3,
      button: { focused: button.primary.background.focused },
    },
    arrowSelector: {
      mobile: { background: fadedWhite.xxxlow },
      bigScreen: {
        icon: { primary: white, secondary: black, focused: black, disabled: fadedWhite.xlow },
        border: { primary: white, secondary: clear },
        iconBackground: { primary: clear, secondary: fadedWhite.medium, focused: white },
      },
      text: white,
    },
    progressTracker: {
      step: {
        visited: { label: button.primary.text.focused, background: button.primary.background.focused },
        notVisited: {
          label: button.primary.text.unfocused,
          background: transparent(button.primary.background.focused, opacity.xlow),
        },
      },
    },
  };
}
