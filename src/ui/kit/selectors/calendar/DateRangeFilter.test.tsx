// @vitest-environment jsdom
import { useState } from 'react';
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts } from '../../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../../testing/modalStage';
import { fireEvent, screen, waitFor } from '../../../../testing/render';
import { bindServices } from '../../../../testing/serviceStage';
import { DateRangeFilter } from './DateRangeFilter';
import type { DateFilter } from './dateRange';

/**
 * Months count from 0 here, so 4 is May and 11 is December.
 */
const minDate = new Date(2026, 4, 1);
const maxDate = new Date(2026, 11, 31);
const bounds = { startMinDate: minDate, startMaxDate: maxDate, endMinDate: minDate, endMaxDate: maxDate };

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

/**
 * Holds the starting value of `Filter` and, after each render, its latest state, which lets the
 * test read it from outside.
 */
let filter: DateFilter = { start: new Date(2026, 4, 10) };

function Filter() {
  const [dates, setDates] = useState(filter);
  filter = dates;
  return <DateRangeFilter {...bounds} dateFilter={dates} onDateFilterChange={setDates} />;
}

// The steps build on one another: cancelling changes nothing, picking 20 May fills the open end,
// and clearing the start leaves that end alone.
it('changes only by a choice, which may be any date', async () => {
  bindServices({ configuration: { dateFormat: 'DD/MM/YYYY' } });
  renderWithModals(<Filter />);
  // The calendar is loaded lazily, so its buttons are awaited. The wait for its closing matters
  // too: it has an "Any date" button of its own, which would be a second match for the next
  // `getByText`.
  const choose = async (value: string, testID: string) => {
    fireEvent.click(screen.getByText(value));
    fireEvent.click(await screen.findByTestId(testID));
    await waitFor(() => expect(screen.queryByTestId('calendar_title')).toBeNull());
  };

  await choose('Any date', 'button_cancel');
  expect(filter).toEqual({ start: new Date(2026, 4, 10) });
  await choose('Any date', 'day_2026-05-20');
  expect(filter).toEqual({ start: new Date(2026, 4, 10), end: new Date(2026, 4, 20) });
  await choose('10/05/2026', 'button_any_date');
  expect(filter).toEqual({ end: new Date(2026, 4, 20) });
});
