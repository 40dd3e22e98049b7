import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';

const { inputs, margins } = dimensions;

/** Of the buttons of the subscriptions, which stand in the middle: side by side where they find room. */
export const actionStyles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  column: { alignItems: 'center' },
  action: isBigScreen
    ? { width: 520, maxWidth: '100%', marginHorizontal: margins.medium }
    : { maxWidth: inputs.width.settings },
  /** Below a width of 360 pixels the space between its capitals goes, or the label would be cut. */
  label: isPhone ? { letterSpacing: 'clamp(0px, 5vw - 16px, 2px)' } : {},
  /** Of one that shares a tablet's row with its neighbour. */
  half: isPhone || isBigScreen ? {} : { flex: 1, marginHorizontal: margins.medium },
});
