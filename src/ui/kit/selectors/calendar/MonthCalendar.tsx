/*
 * Shows a month as a grid of day buttons under a header that pages through the months. The month
 * on view is local state, moved by the header's arrows, whereas the selected day comes in as
 * `date` and changes through the caller. A picked day goes to `onPick` as it is; closing is left
 * to the components around this one.
 */
import { useState } from 'react';
import { addMonths, isDateBetween, isSameDay } from '../../../../core/calendar';
import { useTranslation } from '../../../../i18n/useTranslation';
import { View } from '../../../foundation/elements/View';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../buttons/ZorvanButtonTheme';
import { FocusParent } from '../../focus/FocusParent';
import { CalendarHeader } from './CalendarHeader';
import { getDaysOfMonth } from './calendarDays';
import type { CalendarModalProps } from './calendarProps';
import { COLUMN_WIDTH, calendarStylesUpdater } from './calendarStyles';
import { DayComponentButton } from './DayComponentButton';

interface Props extends Omit<CalendarModalProps, 'onClose'> {
  /**
   * Required here, so whoever draws the calendar settles the default.
   */
  readonly date: Date;
}

/** One month at a time, at first that of `date`. Paging has no limit; weeks start on Sunday. */
export function MonthCalendar({ date, minDate, maxDate, onPick, onClear }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(calendarStylesUpdater);
  const [month, setMonth] = useState(date);
  // Compares the time, not the object: an equal date in a new object must not undo the viewer's
  // paging. A really different date brings its own month into view.
  useChangeEffect(() => setMonth(date), [date.getTime()]);
  const days = getDaysOfMonth(month);
  // The first day's weekday is the number of cells to leave free before it. 1 May 2026 is a
  // Friday, so a spacer five columns wide precedes it, and 5 + 31 = 36 cells take six rows.
  const emptyCells = days[0]?.getDay() ?? 0;

  return (
    <FocusParent debugName="CalendarModal" enterStrategy="byPriority" style={styles.calendar}>
      <CalendarHeader month={month} onStep={(months) => setMonth((shown) => addMonths(shown, months))} />
      <FocusParent debugName="CalendarModal.Days" enterStrategy="byPriority" focusPriority={1} style={styles.days}>
        <View style={{ width: emptyCells * COLUMN_WIDTH }} />
        {days.map((day) => (
          <DayComponentButton
            key={day.getTime()}
            day={day}
            isSelected={isSameDay(day, date)}
            disabled={!isDateBetween(day, minDate, maxDate)}
            onPress={onPick}
          />
        ))}
      </FocusParent>
      {onClear && (
        <ZorvanButton
          testID="button_any_date"
          text={t('filter.date.noDateSelected')}
          theme={ZorvanButtonTheme.Secondary}
          style={styles.anyDate}
          onPress={onClear}
        />
      )}
    </FocusParent>
  );
}
