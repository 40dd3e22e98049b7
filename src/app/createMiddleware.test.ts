import { expect, it } from 'vitest';
import { adapterContext } from '../backoffice/core/AdapterContext';
import { mw } from '../core/mw';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import type { Profile } from '../services/profile/Profile';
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
