import { expect, it } from 'vitest';
import type { Translate } from '../../i18n/i18n';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { LibrarySection } from './LibrarySection';
import { sortOptionsRecordingFactory } from './sortOptionsRecordingFactory';

const t = ((key: string) => key.replace('sorting.', '')) as Translate;

it.each([
  { isPellagon: false, section: LibrarySection.Recorded, orders: ['aired', 'create', 'title'] },
  { isPellagon: false, section: LibrarySection.Planned, orders: ['create', 'title', 'default', 'create', 'title'] },
  { isPellagon: true, section: LibrarySection.Recorded, orders: ['title', 'create'] },
  {
    isPellagon: true,
    retentionWindow: 30,
    section: LibrarySection.Recorded,
    orders: ['title', 'create', 'expiryDate'],
  },
  { isPellagon: true, retentionWindow: 30, section: LibrarySection.Planned, orders: ['title', 'create'] },
])('offers $orders', ({ isPellagon, retentionWindow, section, orders }) => {
  bindFakeMiddleware({ configuration: { isPellagon: () => isPellagon }, customer: { retentionWindow } });
  const labels = sortOptionsRecordingFactory(t, section).map(({ label }) => label);
  // The ascending orders fill the picker's first line, and the descending ones its second.
  expect(labels).toEqual(orders.includes('default') ? orders : [...orders, ...orders]);
});
