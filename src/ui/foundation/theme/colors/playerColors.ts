import { clear } from '../color';
import type { Shades } from './shades';

/** What is drawn over a moving picture, here or on a cast receiver. */
export function playerColors(palette: Shades) {
  const { white, black, label1, base2, button, fadedWhite, fadedBlack } = palette;
  return {
    volume: { background: { knob: white, progressTrack: white, track: palette.gray, wrapper: black }, border: white },
    overlayMediaDetails: {
      text: { focused: white, unfocused: fadedWhite.medium, mobile: white },
      subtitle: { focused: fadedWhite.xxhigh, unfocused: fadedWhite.medium, mobile: fadedWhite.xhigh },
      separator: fadedWhite.xlow,
      series: { separator: fadedBlack.xxxhigh },
    },
    recordingLimitations: palette.recordingLimitations,
    playerScreen: {
      background: black,
      overlay: palette.playerOverlayShade,
      closeIcon: white,
      playerButton: {
        background: { focused: button.primary.background.focused, unfocused: clear },
        icon: { focused: button.primary.text.focused, unfocused: white },
        border: white,
        tooltip: { background: white, textColor: fadedBlack.xxxhigh },
        label: white,
      },
      closeButton: {
        background: { focused: button.primary.background.focused, unfocused: clear },
        icon: { focused: button.primary.text.focused, unfocused: white },
      },
    },
    floater: { border: white, closeButton: { background: fadedBlack.medium, icon: white } },
    chromecast: {
      collapseIcon: fadedWhite.xhigh,
      connectedIcon: base2,
      remoteController: { container: { background: palette.menu.background } },
      volumeBar: { current: white, available: palette.input.background.unfocused },
      playbackOverlay: { connected: white },
      receiver: { parentalControl: { background: black, text: label1 } },
    },
    fingerprint: palette.fingerprint,
  };
}
