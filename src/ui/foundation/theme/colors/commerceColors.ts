import { isBigScreen, isMobile } from '../../../../platform/flags';
import { opacity } from '../../scales';
import { clear, transparent } from '../color';
import type { Shades } from './shades';

/** Subscriptions, payments and vouchers. */
export function commerceColors(palette: Shades) {
  const { white, red, label1, background3, fadedWhite } = palette;
  return {
    paymentMethodIFrame: { background: white },
    subscriptionScreen: { warningBackground: fadedWhite.xxxxlow },
    payments: {
      product: {
        tile: { background: palette.background1 },
        radio: { outerBackground: fadedWhite.xlow, innerBackground: white },
        border: {
          mobile: fadedWhite.xlow,
          selected: white,
          focused: white,
          unfocused: palette.popup.background.bottom,
        },
      },
      settings: {
        tile: { background: isBigScreen ? transparent(palette.background6, opacity.low) : clear, text: label1 },
      },
      order: { numberedList: { background: palette.background6 }, detailsButton: { border: fadedWhite.medium } },
      orderDetails: {
        subtitle: { text: fadedWhite.xxhigh },
        price: { background: background3 },
        cancel: { background: fadedWhite.xxxlow },
      },
      subscription: { numberedList: { background: transparent(palette.input.background.unfocused, opacity.xxlow) } },
      rentalLabel: { text: white },
      wizard: { background: palette.popup.background.top, menuBackground: palette.popup.background.bottom },
    },
    subscription: {
      discount: {
        textDecorationColor: red,
        text: palette.subscriptions.discount.text,
        background: palette.subscriptions.discount.background,
      },
      tile: {
        background: isMobile ? clear : palette.background6,
        planOptionLabel: palette.subscriptions.oneTimeSub.text,
        planOptionBackground: palette.subscriptions.oneTimeSub.background,
        borderColor: palette.subscriptions.planTileBorder,
      },
      mainTile: { background: palette.tile.background.selected },
    },
    upsellPopup: { channelListBackground: transparent(white, 0.05), channelIconBackground: transparent(white, 0.08) },
    barcode: { border: transparent(white, 0.1) },
    receiptPopup: { price: { text: fadedWhite.high } },
  };
}
