import { signIn } from '../../app/config/settings/signIn';
import { zvffConfig } from '../../app/config/ZVFF';
import { isNotSupportedError, MWError, notSupported } from '../../core/errors';
import { loseCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { BOFactory } from './BOFactory';
import type { AdapterFactories } from './boProxy';
import { boProxy } from './boProxy';
import { lastHousehold } from './profiles/lastHousehold';
import { SSOFactory } from './sso/SSOFactory';

const TAG = 'BOProxy';

const factoriesFor = (isReceiver?: boolean): AdapterFactories => ({
  createSSOAdapter: (isAnonymous) => SSOFactory.createSSOAdapter(isAnonymous, isReceiver).catch(rethrowLoadFailure),
  createSessionTransferSSOAdapter: () => SSOFactory.createSessionTransferSSOAdapter().catch(rethrowLoadFailure),
  createBOAdapter: (isAnonymous) => BOFactory.createBOAdapter(isAnonymous).catch(rethrowLoadFailure),
});

/** For the kind of account that the device remembers. A guest who can't be served any more is asked to sign in. */
export async function buildAdapters(isReceiver?: boolean): Promise<void> {
  const factories = factoriesFor(isReceiver);
  await lastHousehold.recall();
  dropUnwelcomeGuest();
  if (areGuestsWelcome() && (await SSOFactory.isAnonymousAccount())) {
    try {
      return await boProxy.initialize(factories, true);
    } catch (error) {
      if (!isNotSupportedError(error)) throw error;
      Log.warn(TAG, 'The stored guest account is dropped', error);
      await dropGuestAccount();
    }
  }
  await boProxy.initialize(factories, false);
}

/** The device remembers the guest only once the adapters stand, so a refusal changes nothing. */
export async function buildGuestAdapters(isReceiver?: boolean): Promise<void> {
  if (!areGuestsWelcome()) throw notSupported('Browsing as a guest');
  await boProxy.initialize(factoriesFor(isReceiver), true);
  await SSOFactory.setAnonymousAccount().catch((error) => Log.error(TAG, 'Error storing anonymous account', error));
}

/** Never rejects. The adapters in use stay as they are. */
export function dropGuestAccount(): Promise<void> {
  return SSOFactory.clearAnonymousAccount().catch((error) => Log.error(TAG, 'Error clearing anonymous account', error));
}

export function dropUnwelcomeGuest(): void {
  if (!areGuestsWelcome()) void dropGuestAccount();
}

// Not the getter of the configuration, which asks the adapter that is still to be built.
function areGuestsWelcome(): boolean {
  return zvffConfig.read(signIn.guestBrowsingSwitchedOn) && !lastHousehold.hasLimits;
}

// The code of an adapter comes over the network, and its loader fails with a plain error.
function rethrowLoadFailure(error: unknown): never {
  throw MWError.cast(error) ?? loseCode(error);
}
