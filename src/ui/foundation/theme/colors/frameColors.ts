import { isBigScreen, isMobile } from '../../../../platform/flags';
import { opacity } from '../../scales';
import { clear, transparent } from '../color';
import type { Shades } from './shades';

/** What stands around every screen: backgrounds, menus, headers and popups. */
export function frameColors(palette: Shades) {
  const { white, black, red, label1, tile, fadedWhite, fadedBlack, fadedLabel } = palette;
  return {
    defaultColors: {
      screenBackground: clear,
      icon: white,
      iconShadow: black,
      spinner: { default: white, focused: black },
      text: label1,
      link: white,
      secondaryText: fadedLabel.xhigh,
      accent: palette.button.primary.background.focused,
    },
    transparent: clear,
    backgroundGradient: { start: palette.gradient2.start, end: palette.gradient2.stop },
    doubleBackground: { top: isMobile ? palette.background4 : clear, bottom: clear },
    mainMenu: {
      background: palette.menu.background,
      button: {
        background: { focused: palette.menu.base },
        selectionIndicator: palette.menu.base,
        text: { active: palette.menu.text, disabled: transparent(palette.menu.text, opacity.xxlow) },
        icon: { focused: palette.menu.text, unfocused: palette.menu.text },
        notifications: { indicator: red },
      },
      gradientColor: black,
      notificationsPanel: {
        backgroundOverlay: fadedBlack.medium,
        background: palette.notificationsPanel.background,
        text: label1,
        box: {
          title: { text: label1 },
          body: { text: { focused: fadedLabel.xhigh, unfocused: fadedLabel.xhigh } },
          icon: { background: white },
          background: {
            focused: transparent(tile.placeholder.background, opacity.medium),
            unfocused: palette.notificationsPanel.button,
          },
        },
      },
    },
    backButton: { icon: isBigScreen ? fadedWhite.medium : white },
    screenHeader: { title: label1, icon: label1 },
    popup: {
      background: palette.popup.background.top,
      backgroundBottom: palette.popup.background.bottom,
      menuBackground: clear,
      gradient: [palette.popup.background.top, palette.popup.background.bottom],
      overlay: { background: palette.overlayShade, backgroundTransparent: transparent(black, 0) },
      text: label1,
      icon: label1,
      closeIcon: fadedLabel.xlow,
      buttonSeparator: fadedLabel.xlow,
      subtitle: label1,
    },
    errorPopup: { background: palette.error, text: label1 },
    easAlertModal: { background: red, text: white, navArrow: { icon: { focused: white, default: fadedWhite.medium } } },
  };
}
