import { expect, it } from 'vitest';
import type { Translate } from '../../i18n/i18n';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { LibrarySection } from './LibrarySection';
import { sortOptionsRecordingFactory } from './sortOptionsRecordingFactory';

const t = ((key: string) => key.replace('sorting.', '')) as Translate;

// The ascending orders fill the picker's first line, and the descending ones its second.
it.each([
  { section: LibrarySection.Recorded, orders: 'oldestFirst firstAdded a-z newestFirst lastAdded z-a' },
  { section: LibrarySection.Planned, orders: 'firstAdded a-z default lastAdded z-a' },
  { recordingsByNameAndExpiry: true, section: LibrarySection.Recorded, orders: 'a-z firstAdded z-a lastAdded' },
  {
    recordingsByNameAndExpiry: true,
    retentionWindow: 30,
    section: LibrarySection.Recorded,
    orders: 'a-z firstAdded expiresFirst z-a lastAdded expiresLast',
  },
  {
    recordingsByNameAndExpiry: true,
    retentionWindow: 30,
    section: LibrarySection.Planned,
    orders: 'a-z firstAdded z-a lastAdded',
  },
])('offers $orders', ({ recordingsByNameAndExpiry, retentionWindow, section, orders }) => {
  bindFakeMiddleware({ configuration: { recordingsByNameAndExpiry }, customer: { retentionWindow } });
  const labels = sortOptionsRecordingFactory(t, section).map(({ label, accessibilityLabel = label }) =>
    accessibilityLabel.replace(`${label}: `, ''),
  );
  expect(labels.join(' ')).toBe(orders);
});
