/*
 * Shows the two ends of a date range as buttons, each opening its own calendar. The range belongs
 * to the caller: a choice in a `DateField` goes through `withStart` or `withEnd`, and the
 * resulting filter is reported as a whole through `onDateFilterChange`. What a field keeps for
 * itself is whether its calendar is open.
 */
import { useTranslation } from '../../../../i18n/useTranslation';
import { formatChosenDate } from '../../../../i18n/wording/days';
import { isPhone } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { useToggle } from '../../../foundation/hooks/useToggle';
import { createStyles } from '../../../foundation/theme/createStyles';
import { FilterButton } from '../filter/FilterButton';
import { Calendar } from './Calendar';
import type { CalendarModalProps } from './calendarProps';
import type { DateFilter } from './dateRange';
import { withEnd, withStart } from './dateRange';

export interface DateRangeFilterProps {
  readonly dateFilter: DateFilter;
  readonly onDateFilterChange: (filter: DateFilter) => void;
  /**
   * The limits of each end are fixed by the caller and do not follow the other end. A range of 10
   * to 20 May therefore accepts 25 May as a start if the limits allow it, and `withStart` then
   * moves the end to 25 May as well.
   */
  readonly startMinDate: Date;
  readonly startMaxDate: Date;
  readonly endMinDate: Date;
  readonly endMaxDate: Date;
}

const { margins } = dimensions;

const styles = createStyles({
  range: { flexDirection: 'row' },
  end: { marginStart: isPhone ? margins.large : margins.xxxLarge },
});

/**
 * Clearing builds a filter from the other end alone, so the cleared one is absent from it.
 */
export function DateRangeFilter({ dateFilter, onDateFilterChange, ...bounds }: DateRangeFilterProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.range}>
      <DateField
        label={t('filter.date.from')}
        date={dateFilter.start}
        minDate={bounds.startMinDate}
        maxDate={bounds.startMaxDate}
        onPick={(day) => onDateFilterChange(withStart(dateFilter, day))}
        onClear={() => onDateFilterChange({ end: dateFilter.end })}
      />
      <DateField
        label={t('filter.date.to')}
        date={dateFilter.end}
        minDate={bounds.endMinDate}
        maxDate={bounds.endMaxDate}
        style={styles.end}
        onPick={(day) => onDateFilterChange(withEnd(dateFilter, day))}
        onClear={() => onDateFilterChange({ start: dateFilter.start })}
      />
    </View>
  );
}

/**
 * `onClose` is left out because the field closes its calendar itself.
 */
interface DateFieldProps extends Omit<CalendarModalProps, 'onClose'> {
  readonly label: string;
  readonly style?: StyleProp;
}

/**
 * Without a date the calendar gets `minDate`, so it opens on the first month that can be picked
 * and marks that day, while the button still says that no date is selected.
 */
function DateField({ label, style, date, ...calendar }: DateFieldProps) {
  const { t } = useTranslation();
  const [isOpen, { on: open, off: close }] = useToggle();
  const text = date ? formatChosenDate(date) : t('filter.date.noDateSelected');
  return (
    <>
      <FilterButton label={label} buttonText={text} style={style} onPress={open} />
      <Calendar {...calendar} visible={isOpen} date={date ?? calendar.minDate} onClose={close} />
    </>
  );
}
