import { Log } from '../../../core/log';
import type { AccountData, RegistrationConfiguration } from '../../../model/account/registration';
import type { AccountRegistration } from '../../core/adapter/SelfServiceOperations';
import { boProxy } from '../../core/boProxy';
import {
  handleActivateAccountError,
  handleRegistrationCompleteError,
  handleResetPasswordErrors,
  handleSetPasswordErrors,
} from '../errors/accountErrors';
import { mapUserConsentsToRequestParams } from '../mappers/consentStates';
import {
  fixOrderOfRegistrationSteps,
  registrationConfigurationFromJson,
} from '../mappers/RegistrationConfigurationMapper';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

// Most of these are asked before any sign-in, when the authenticated requester has no address yet.

export async function getRegistrationConfiguration(adapter: Vrx8CatalogAdapter): Promise<RegistrationConfiguration> {
  const json = await adapter.unauthenticatedRequester.sendRequest(Vrx8Api.getRegistrationConfiguration());
  return registrationConfigurationFromJson(fixOrderOfRegistrationSteps(json));
}

export async function validateAccount(adapter: Vrx8CatalogAdapter, account: AccountData): Promise<void> {
  // With the customer's token, their own name and address don't count as taken.
  const isCustomer = !boProxy.usesAnonymousSSO && boProxy.sso.isLoggedIn();
  const requester = isCustomer ? adapter.vrx8Requester : adapter.unauthenticatedRequester;
  await requester.sendRequest(Vrx8Api.validateAccount(account));
}

export async function registerAccount(
  adapter: Vrx8CatalogAdapter,
  { accountData, userConsents }: AccountRegistration,
): Promise<unknown> {
  Log.info('Vrx8Account', 'register customer', summarize(accountData));
  const request = Vrx8Api.registerAccount(accountData, mapUserConsentsToRequestParams(userConsents));
  return adapter.unauthenticatedRequester.sendRequest(request);
}

export async function sendAccountActivationNotification(adapter: Vrx8CatalogAdapter, name: string): Promise<void> {
  const request = Vrx8Api.sendAccountActivationNotification(name);
  await adapter.unauthenticatedRequester.sendRequest(request).catch(handleActivateAccountError);
}

export async function activateAccount(adapter: Vrx8CatalogAdapter, accountId: string, code: string): Promise<void> {
  const request = Vrx8Api.activateAccount(accountId, code);
  await adapter.unauthenticatedRequester.sendRequest(request).catch(handleActivateAccountError);
}

export async function finishAccountRegistration({ vrx8Requester }: Vrx8CatalogAdapter): Promise<void> {
  await vrx8Requester.sendRequest(Vrx8Api.finishAccountRegistration()).catch(handleRegistrationCompleteError);
}

export async function resetPassword(adapter: Vrx8CatalogAdapter, name: string): Promise<void> {
  await adapter.unauthenticatedRequester.sendRequest(Vrx8Api.resetPassword(name)).catch(handleResetPasswordErrors);
}

export async function setPassword(adapter: Vrx8CatalogAdapter, password: string, token: string): Promise<void> {
  const request = Vrx8Api.setPassword(password, token);
  await adapter.unauthenticatedRequester.sendRequest(request).catch(handleSetPasswordErrors);
}

/** Without the values, among which is the password. */
function summarize(account: AccountData): string {
  const isFilled = (value: unknown) => (typeof value === 'string' ? value.trim() : value);
  return Object.entries(account)
    .map(([name, value]) => `${name}: ${isFilled(value) ? 'filled' : 'not filled'}`)
    .join(', ');
}
