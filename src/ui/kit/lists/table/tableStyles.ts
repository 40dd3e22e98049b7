/*
 * Holds the styles of a table's rows, cells, separators and texts, built from the theme's colours.
 * Big screens part rows by border lines, mobile ones by margins and rounded corners. Several
 * styles only change part of another and have to follow it in a style array: `headSeparator`
 * replaces the height of `separator`, and `centredCell` the alignment of `cell`.
 */
import { isBigScreen, isMobile } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import { laterDimensions } from '../../../foundation/laterDimensions';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../foundation/theme/LaterStylesUpdater';

const { margins, opacity, radius } = dimensions;
const { table } = laterDimensions;

/**
 * Drawn as an inset shadow, which takes no room, so a cell's content doesn't shift when focus
 * arrives.
 */
const FOCUS_FRAME = 1.5 * dimensions.inputs.focusBorder;

/**
 * `text` stretches over the cell's width, and `centredText` needs that: in a box no wider than its
 * words, centring would not show. The full height of `headSeparator` relies on the fixed height of
 * `headRow`.
 */
export const tableStyles = new LaterStylesUpdater((colors) =>
  createStyles({
    loading: { alignItems: 'center', justifyContent: 'center' },
    row: { flexDirection: 'row', ...(isMobile && { marginVertical: table.rowOffset, borderRadius: 20 }) },
    headRow: {
      height: table.head,
      ...(isBigScreen && { borderBottomWidth: 3, borderBottomColor: colors.table.borderHeadCell }),
    },
    // Texts that may wrap make their row higher.
    dataRow: {
      // Elsewhere the space is the rows' margin.
      minHeight: table.rowHeight + (isBigScreen ? table.rowSpacing : 0),
      backgroundColor: colors.table.background,
      ...(isBigScreen && { borderBottomWidth: 1, borderBottomColor: colors.table.borderCell }),
    },
    stripedRow: { backgroundColor: colors.table.secondaryBackground },
    separator: {
      width: 1,
      height: table.rowHeight / 2,
      alignSelf: 'center',
      opacity: opacity.xlow,
      backgroundColor: colors.table.backgroundSeparator,
    },
    headSeparator: { height: '100%' },
    cell: { justifyContent: 'center', alignItems: 'flex-start', paddingHorizontal: margins.medium },
    sharingCell: { flex: 1 },
    centredCell: { alignItems: 'center' },
    // A frame rather than a fill: the cell's content brings its own colours.
    focusedCell: {
      borderRadius: radius.large,
      backgroundColor: colors.table.secondaryBackground,
      boxShadow: `inset 0 0 0 ${FOCUS_FRAME}px ${colors.button.primary.background.focused}`,
    },
    text: { alignSelf: 'stretch', marginVertical: margins.small, color: colors.settingsScreen.title },
    centredText: { textAlign: 'center' },
  }),
);
