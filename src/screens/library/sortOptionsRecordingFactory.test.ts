import { expect, it } from 'vitest';
import type { Translate } from '../../i18n/i18n';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { LibrarySection } from './LibrarySection';
import { sortOptionsRecordingFactory } from './sortOptionsRecordingFactory';

const t = ((key: string) => key.replace('sorting.', '')) as Translate;

it.each([
  { section: LibrarySection.Recorded, orders: ['aired', 'create', 'title'] },
  { section: LibrarySection.Planned, orders: ['create', 'title', 'default', 'create', 'title'] },
  { recordingsByNameAndExpiry: true, section: LibrarySection.Recorded, orders: ['title', 'create'] },
  {
    recordingsByNameAndExpiry: true,
    retentionWindow: 30,
    section: LibrarySection.Recorded,
    orders: ['title', 'create', 'expiryDate'],
  },
  {
    recordingsByNameAndExpiry: true,
    retentionWindow: 30,
    section: LibrarySection.Planned,
    orders: ['title', 'create'],
  },
])('offers $orders', ({ recordingsByNameAndExpiry, retentionWindow, section, orders }) => {
  bindFakeMiddleware({ configuration: { recordingsByNameAndExpiry }, customer: { retentionWindow } });
  const labels = sortOptionsRecordingFactory(t, section).map(({ label }) => label);
  // The ascending orders fill the picker's first line, and the descending ones its second.
  expect(labels).toEqual(orders.includes('default') ? orders : [...orders, ...orders]);
});
