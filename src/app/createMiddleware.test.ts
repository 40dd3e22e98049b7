import { expect, it } from 'vitest';
import { adapterContext } from '../backoffice/core/AdapterContext';
import { mw } from '../core/mw';
import { HOUR_MS } from '../core/time';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import type { Profile } from '../services/profile/Profile';
import { liveEventOf } from '../testing/mediaRecords';
import { createMiddleware } from './createMiddleware';

it.each([
  [null, false],
  [{ isPCEnabled: true, showAdultContent: false }, false],
  [{ isPCEnabled: true, showAdultContent: true }, true],
  [{ isPCEnabled: false, showAdultContent: false }, true],
])('tells the adapters that the profile %o sees adult content: %s', (profile, showsAdultContent) => {
  bindFakePlatform();
  createMiddleware();
  mw.customer.currentProfile = profile as Profile | null;
  expect(adapterContext.viewer.showsAdultContent).toBe(showsAdultContent);
});

it('goes by the clock for live events where nobody follows their status, as on a cast receiver', () => {
  bindFakePlatform();
  createMiddleware();
  const [start, end] = [-1, 1].map((hours) => new Date(Date.now() + hours * HOUR_MS));
  expect(liveEventOf({ start, end }).getIsActive()).toBe(true);
});
