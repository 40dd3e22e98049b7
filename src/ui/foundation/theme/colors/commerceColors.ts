import { isBigScreen, isMobile } from '../../../../platform/flags';
import { opacity } from '../../scales';
import { clear, transparent } from '../color';
import type { Shades } from './shades';

/** Subscriptions, payments and vouchers. */
export function commerceColors(palette: Shades) {
  const { white, black, red, label1, base3, background3, fadedWhite } = palette;
  return {
    paymentMethodModal: {
      background: white,
      border: white,
      closeButton: { background: white, border: black, icon: black },
    },
    paymentMethodIFrame: { background: white },
    subscriptionPopup: {
      text: label1,
      background: palette.background2,
      borderColor: palette.background5,
      active: palette.paymentLabels.success,
      cancelled: palette.paymentLabels.canceled,
      gracePeriod: palette.paymentLabels.gracePeriod,
      suspended: palette.paymentLabels.pending,
      paused: palette.paymentLabels.pending,
      incomplete: palette.paymentLabels.failed,
      pending: base3,
      separator: fadedWhite.xlow,
      errorLabel: palette.error,
    },
    subscriptionScreen: { warningBackground: fadedWhite.xxxxlow },
    payments: {
      productsPager: { base: fadedWhite.xlow, current: white },
      product: {
        tile: { background: palette.background1 },
        radio: { outerBackground: fadedWhite.xlow, innerBackground: white },
        border: {
          mobile: fadedWhite.xlow,
          selected: white,
          focused: palette.base1,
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
      mainTile: { background: fadedWhite.xxlow },
    },
    upsellPopup: { channelListBackground: transparent(white, 0.05), channelIconBackground: transparent(white, 0.08) },
    voucherModal: { background: transparent(black, 0.95) },
    barcode: { border: transparent(white, 0.1) },
    receiptPopup: { price: { text: fadedWhite.high } },
  };
}
