/*
 * Shows the single-day calendar and the date range filter under the same limits. Each holds its
 * choice in local state and feeds it back as a prop, so a pick is visible at once. The day
 * calendar sits in an opener, whose `close` callback it receives.
 */
import type { ComponentProps } from 'react';
import { useState } from 'react';
import { dateToDateString } from '../../../core/dates';
import { Calendar } from '../../../ui/kit/selectors/calendar/Calendar';
import { DateRangeFilter } from '../../../ui/kit/selectors/calendar/DateRangeFilter';
import type { DateFilter } from '../../../ui/kit/selectors/calendar/dateRange';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { Specimens } from '../Specimen';

/**
 * Months count from zero, so the limits are 5 August and 20 December 2026.
 */
const minDate = new Date(2026, 7, 5);
const maxDate = new Date(2026, 11, 20);

function Day() {
  // Starts on 19 August at 20:15, inside the limits and with a time of day besides the date.
  const [date, setDate] = useState(new Date(2026, 7, 19, 20, 15));
  return (
    <Opener>
      {(close) => (
        <Calendar
          visible
          date={date}
          minDate={minDate}
          maxDate={maxDate}
          onPick={(day) => {
            action('onPick')(dateToDateString(day));
            setDate(day);
          }}
          onClose={close}
        />
      )}
    </Opener>
  );
}

function Range() {
  // Begins with a start and no end, which shows a half-filled range.
  const [filter, setFilter] = useState<DateFilter>({ start: minDate });
  const bounds = { startMinDate: minDate, startMaxDate: maxDate, endMinDate: minDate, endMaxDate: maxDate };
  return (
    <Specimens>
      <DateRangeFilter {...bounds} dateFilter={filter} onDateFilterChange={setFilter} />
    </Specimens>
  );
}

function Story({ range }: { readonly range?: boolean }) {
  return range ? <Range /> : <Day />;
}

export default defineStories<ComponentProps<typeof Story>>({
  component: Story,
  args: {},
  stories: { Day: {}, Range: { range: true } },
});
