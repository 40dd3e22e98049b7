/*
 * Defines the measures and themed styles shared by the calendar's header, grid and day buttons.
 * Nearly all the layout follows from `COLUMN_WIDTH`, which is also used outside to size the popup
 * and the spacer before the first day.
 */
import { isBigScreen } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import { size } from '../../../foundation/scales';
import { clear } from '../../../foundation/theme/color';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../foundation/theme/LaterStylesUpdater';

const { margins, opacity, radius } = dimensions;

const DAY_SIZE = size(76, 44);
const DAY_MARGIN = isBigScreen ? margins.xsmall : 0.5;
/**
 * A margin lies on both sides of a day: 44 with margins of 0.5 makes a column of 45. Seven of
 * these must fill a row exactly, or the days would wrap under the wrong weekday.
 */
export const COLUMN_WIDTH = DAY_SIZE + 2 * DAY_MARGIN;
/** Room for the longest month, or the arrows would move away under the finger that pages. */
const MOST_WEEKS = 6;

/**
 * Cells are square, so the column width also serves as the height of a week in `days`. Every day
 * has a border, clear until it is selected, so that selecting one does not shift its content.
 */
export const calendarStylesUpdater = new LaterStylesUpdater(({ calendar }) =>
  createStyles({
    calendar: { width: 7 * COLUMN_WIDTH, backgroundColor: calendar.backgroundColor },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingBottom: margins.medium,
      borderBottomWidth: 2,
      borderBottomColor: calendar.separator,
    },
    arrow: isBigScreen ? {} : { minWidth: DAY_SIZE, minHeight: DAY_SIZE },
    title: { color: calendar.text.unfocused, fontSize: size(32, 18) },
    weekDays: { flexDirection: 'row', marginVertical: margins.medium },
    weekDay: { width: COLUMN_WIDTH, opacity: opacity.xhigh },
    days: { flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start', height: MOST_WEEKS * COLUMN_WIDTH },
    anyDate: { alignSelf: 'center', marginTop: margins.medium },
    day: {
      width: DAY_SIZE,
      height: DAY_SIZE,
      margin: DAY_MARGIN,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.max,
      borderWidth: dimensions.button.selected.borderWidth,
      borderColor: clear,
    },
    selectedDay: { borderColor: calendar.text.unfocused },
    focusedDay: { backgroundColor: calendar.button.focused },
    disabledDay: { opacity: opacity.xlow },
    text: { color: calendar.text.unfocused, fontSize: size(28, 15), textAlign: 'center' },
    focusedText: { color: calendar.text.focused },
  }),
);
