import { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { steadyNowMs } from '../../../core/steadyClock';
import { hasNoPin } from '../../../model/account/hasNoPin';
import { ZorvanAppStateEventType } from '../../../platform/platformEvents';
import { zorvanAppState } from '../../../platform/zorvanAppState';
import type { Profile } from '../../../services/profile/Profile';

type Key = 'pin' | 'checkout';

/** Whoever has given the PIN for one of the protected parts needn't give it for the next. */
let usedKey: Key | undefined;
let unlockedMs = Number.NEGATIVE_INFINITY;
let watch: { remove(): void } | undefined;

/** Whether it is shown only to an adult who has given the PIN. */
export function isPinProtected(route: string): boolean {
  const { currentProfile, mainProfile } = mw.customer;
  const owner = currentProfile ?? mainProfile;
  switch (route) {
    case AppRoutes.SettingsParentalControl:
      return true;
    case AppRoutes.SettingsPin:
      return !owner || !hasNoPin(owner) || isOpenToChild(owner);
    case AppRoutes.SettingsSubscriptions:
    case AppRoutes.PaymentMethods:
      return mayBeChild();
    default:
      return false;
  }
}

/** Whether it may be one who is watching. Before anybody is chosen, nobody knows. */
export function mayBeChild(): boolean {
  return mw.customer.currentProfile?.isPCEnabled ?? hasLockedProfile();
}

/** A child could open the profile of an adult who has no PIN, and there delete it, or choose one that lifts all locks. */
export function isOpenToChild({ isMain, isPCEnabled }: Profile): boolean {
  return !isMain && !isPCEnabled && mw.customer.mainProfile != null && hasLockedProfile();
}

/** Where there is none, the household may never have been told a PIN. */
function hasLockedProfile(): boolean {
  return mw.customer.profiles.some((profile) => profile.isPCEnabled || profile.isPinRequired);
}

/** A payment page returns there with a token, which proves that the PIN was given before. */
export function isCheckoutReturn(route: string): boolean {
  return route === AppRoutes.SettingsSubscriptions || route === AppRoutes.PaymentMethods;
}

export function isSettingsUnlocked(route: string): boolean {
  return usedKey === 'pin' || (usedKey === 'checkout' && isCheckoutReturn(route));
}

/** When the key was last given. Opening another part with it is no proof that the same person is there. */
export function getSettingsUnlockedMs(): number {
  return unlockedMs;
}

/** The return from a payment page opens only the parts to which such a page returns. */
export function unlockSettings(by: Key): void {
  if (usedKey !== 'pin') {
    usedKey = by;
    unlockedMs = steadyNowMs();
  }
  // Whoever takes the device up again may be somebody else.
  watch ??= zorvanAppState.addEventListener(
    ZorvanAppStateEventType.Change,
    (state) => state !== 'active' && lockSettings(),
  );
}

export function lockSettings(): void {
  usedKey = undefined;
  watch?.remove();
  watch = undefined;
}
