import { dimensions } from '../../../foundation/dimensions';
import { size } from '../../../foundation/scales';
import { createStyles } from '../../../foundation/theme/createStyles';

const { buttons, margins } = dimensions;

export const rowStyles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  gapAfter: { marginEnd: size(margins.xxLarge, margins.medium) },
  /** For one with a button, and for those without one among them. */
  asHighAsButtons: {
    justifyContent: 'center',
    minHeight: buttons.large + margins.medium,
    marginVertical: margins.small,
    // Only where texts wrap it makes a row higher.
    paddingVertical: margins.small,
  },
});
