import { expect, it } from 'vitest';
import { PinProtectionLevel } from '../../../model/account/profile';
import type { Profile } from '../../../services/profile/Profile';
import { bindServices } from '../../../testing/serviceStage';
import { findPinOwner, requestAdultProfile, requestOwner } from './pinRequest';

const main = { id: 'main', isMain: true, isPCEnabled: true } as Profile;
const adult = { id: 'adult', isMain: false, isPCEnabled: false } as Profile;
const child = { id: 'child', isMain: false, isPCEnabled: true } as Profile;

it.each([
  { level: PinProtectionLevel.Profile, viewer: child, asked: undefined },
  { level: PinProtectionLevel.Profile, viewer: child, profiles: [main, child], asked: undefined },
  { level: PinProtectionLevel.Profile, viewer: adult, asked: adult },
  { level: PinProtectionLevel.Profile, viewer: main, asked: main },
  // There the PIN is that of the account, whoever enters it.
  { level: PinProtectionLevel.Account, viewer: child, asked: main },
  { level: PinProtectionLevel.Account, viewer: null, asked: main },
])('with a PIN for each $level, $viewer.id needs that of $asked.id', ({ level, viewer, profiles, asked }) => {
  bindServices({
    customer: { currentProfile: viewer, mainProfile: main, profiles: profiles ?? [main, adult, child] },
    configuration: { pinProtectionLevel: level },
  });
  expect(findPinOwner(requestAdultProfile(), viewer ?? undefined)).toBe(asked);
});

it.each([
  { viewer: child, mainProfile: main, profiles: [main, adult, child], asked: main },
  { viewer: adult, mainProfile: main, profiles: [main, adult, child], asked: main },
  { viewer: child, mainProfile: null, profiles: [adult, child], asked: undefined },
])('for the account, $viewer.id needs the PIN of $asked.id', ({ viewer, mainProfile, profiles, asked }) => {
  bindServices({ customer: { mainProfile, profiles } });
  expect(findPinOwner(requestOwner(), viewer)).toBe(asked);
});
