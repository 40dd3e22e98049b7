import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { boProxy } from './boProxy';

const TAG = 'BackOffice';

/** For each consent, whether the viewer gave it. */
export type ConsentsStates = ReadonlyMap<{ readonly name: string; readonly version: string }, boolean>;

/** The service that keeps the account's profiles and answers. */
export interface CustomerOfAccount {
  readonly mainProfile: { setUILanguage(language: string): Promise<void> } | null;
  readonly currentProfile: { sendUnsent(): Promise<void> } | null;
  refreshProfiles(): Promise<void>;
  setConsent(name: string, version: string, accepted: boolean): Promise<void>;
}

export async function completeAccountRegistration(customer: CustomerOfAccount, isIncomplete: boolean): Promise<void> {
  try {
    await boProxy.bo.finishAccountRegistration();
  } catch (error) {
    if (!isErrorOfType(error, MWErrorType.AccountRegistrationAlreadyCompleted)) throw error;
    Log.info(TAG, 'completeAccountRegistration: account registration already completed');
    // Else it was this request, sent again because the first answer was lost.
    if (!isIncomplete) return;
  }
  await setNewAccountLanguage(customer);
}

export async function saveConsents(customer: CustomerOfAccount, consentsStates: ConsentsStates): Promise<void> {
  try {
    await Promise.all(
      [...consentsStates].map(([{ name, version }, state]) => customer.setConsent(name, version, state)),
    );
    Log.info(TAG, 'saveConsents: consents saved:', consentsStates.size);
  } catch (error) {
    Log.error(TAG, 'saveConsents: failed to save consents:', consentsStates.size, error);
    throw error;
  }
}

/** The new account speaks the language in which it was registered. */
async function setNewAccountLanguage(customer: CustomerOfAccount): Promise<void> {
  await customer.refreshProfiles();
  if (customer.mainProfile) await customer.mainProfile.setUILanguage(mw.language.uiLanguage);
  else Log.error(TAG, 'setNewAccountLanguage: no main profile');
}
