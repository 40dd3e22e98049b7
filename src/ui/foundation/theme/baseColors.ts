import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../dimensions';
import { transparent } from './color';
import type { Palette } from './palette';

export type BaseColors = ReturnType<typeof createBaseColors>;

/** The colour tree: the one place that decides which colour of the palette each element takes. */
export function createBaseColors(palette: Palette) {
  const { white, black, label1, tile, input } = palette;
  const { opacity } = dimensions;
  return {
    defaultColors: {
      icon: white,
      spinner: { default: white, focused: black },
      text: label1,
      secondaryText: transparent(label1, opacity.xhigh),
      accent: palette.base1,
    },
    backgroundGradient: { start: palette.gradient2.start, end: palette.gradient2.stop },
    button: palette.button,
    input: {
      background: {
        focused: input.background.focused,
        unfocused: transparent(input.background.unfocused, opacity.xxxlow),
        error: input.background.error,
      },
      text: input.text,
      label: label1,
    },
    focusableTextInput: {
      border: { focused: palette.base1, unfocused: transparent(label1, opacity.xlow), error: palette.error },
    },
    loginScreen: {
      text: white,
      artwork: { primary: palette.base1, secondary: palette.button.primary.background.special },
    },
    externalLogin: {
      description: transparent(white, 0.77),
      qrCodePlaceholder: transparent(white, opacity.xxxlow),
      separator: transparent(white, opacity.xxlow),
    },
    popup: {
      background: palette.popup.background.top,
      overlay: { background: palette.overlayShade },
      text: label1,
      icon: label1,
      subtitle: transparent(label1, opacity.xhigh),
    },
    errorPopup: { background: palette.error, text: label1 },

    swimlane: { header: label1 },
    tile: {
      contentText: tile.text,
      background: tile.background,
      liveLabel: { background: palette.red, text: white },
      gradient: { background: black },
      poster: {
        placeholder: {
          background: tile.placeholder.background,
          icon: transparent(tile.text.unfocused, opacity.xxxlow),
        },
      },
      description: { color: transparent(tile.text.unfocused, opacity.xhigh) },
    },
    tags: {
      now: { background: palette.tags.now, text: white },
      new: { background: palette.tags.new, text: white },
      liveBroadcast: { now: { background: palette.tags.liveBroadcastNow, text: white } },
    },
    promotionalBanner: {
      synopsis: { text: label1 },
      metadata: { text: isBigScreen ? label1 : transparent(label1, opacity.high) },
    },

    progressBar: {
      text: label1,
      segment: { seekablePast: palette.progress, seekableFuture: palette.progressBackground },
    },
    playerScreen: { background: black, overlay: palette.playerOverlayShade },
    tvScreen: { clock: white, overlay: { shade: palette.playerOverlayShade } },
  };
}
