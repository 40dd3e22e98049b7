import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';

const { margins, radius } = dimensions;

/** Of an offer, a plan or a card that the viewer chooses from a list. */
export const choiceTileStylesUpdater = new LaterStylesUpdater(({ payments, popup }) =>
  createStyles({
    tile: {
      width: '100%',
      height: '100%',
      padding: margins.large,
      alignItems: 'center',
      justifyContent: 'space-between',
      borderRadius: radius.large,
      backgroundColor: payments.product.tile.background,
    },
    text: { color: popup.text, textAlign: 'center', width: '100%' },
  }),
);
