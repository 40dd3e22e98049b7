import type { Size } from '../../model/pictures/Picture';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { size } from '../../ui/foundation/scales';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';

const { margins, popup: popupSize, radius } = dimensions;

/** How many of the tiles are in sight at once, where they find room. */
export const VISIBLE_CHOICES = 3;
/** They have more to say. */
export const VISIBLE_PLANS = size(VISIBLE_CHOICES, 1, 2);

/** Of the popup that has just room for them. A sheet has its own width. */
export function getChoicePopupWidth(tile: Size): number | undefined {
  return isBigScreen ? VISIBLE_CHOICES * (tile.width + margins.large) + 2 * popupSize.padding : undefined;
}

const BORDER_WIDTH = 2;

/** Of an offer, a plan or a card that the viewer chooses from a list. */
export const choiceTileStylesUpdater = new LaterStylesUpdater(({ payments: { product }, popup, subscription }) =>
  createStyles({
    tile: {
      width: '100%',
      height: '100%',
      padding: margins.large,
      alignItems: 'center',
      justifyContent: 'space-between',
      borderRadius: radius.large,
      backgroundColor: product.tile.background,
      borderWidth: BORDER_WIDTH,
      borderColor: isBigScreen ? product.border.unfocused : product.border.mobile,
    },
    /** On big screens the focus has a frame of its own. */
    chosenTile: isBigScreen ? {} : { borderColor: product.border.focused },
    planTile: { backgroundColor: subscription.tile.background, borderColor: subscription.tile.borderColor },
    /** The plan that is about to be paid. */
    paidTile: { backgroundColor: subscription.tile.background, borderColor: product.border.focused },
    text: { color: popup.text, textAlign: 'center', width: '100%' },
  }),
);
