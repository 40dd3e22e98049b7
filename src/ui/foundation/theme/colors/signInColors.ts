import { clear, transparent } from '../color';
import type { Shades } from './shades';

export function signInColors({ white, base1, fadedWhite }: Shades) {
  return {
    loginScreen: {
      background: clear,
      text: white,
      artwork: base1,
    },
    externalLogin: {
      description: transparent(white, 0.77),
      qrCodePlaceholder: transparent(white, 0.1),
      separator: fadedWhite.xxlow,
    },
  };
}
