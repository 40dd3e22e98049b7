import { isErrorOfType, isNotSupportedError, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { readRecord } from '../../../core/wire';
import { AccountDeletionErrorCode } from '../../../model/account/AccountDeletionErrorCode';
import type { Device } from '../../../model/account/Device';
import type { AccountData } from '../../../model/account/registration';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { adapterContext } from '../../core/AdapterContext';
import { BOEvent } from '../../core/backOfficeEvents';
import { isSessionLost } from '../../core/errorKinds';
import { unlessDone } from '../../core/unlessDone';
import {
  handleAccountDeletionError,
  handleUnRegisterDeviceError,
  handleVerifyChangeEmailCodeErrors,
} from '../errors/accountErrors';
import { consentStateOf } from '../mappers/consentStates';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { getMainProfileId } from './customer';

export async function getAccount({ vrx8Requester }: Vrx8CatalogAdapter): Promise<AccountData> {
  return readRecord(await vrx8Requester.sendRequest(Vrx8Api.getAccount()), 'account').fields;
}

export async function updateAccount({ vrx8Requester }: Vrx8CatalogAdapter, fields: AccountData): Promise<void> {
  await vrx8Requester.sendRequest(Vrx8Api.updateAccount(fields));
}

export function setPurchasePin(adapter: Vrx8CatalogAdapter, purchasePin: string): Promise<void> {
  return updateAccount(adapter, { purchasePin });
}

export async function requestEmailChange({ vrx8Requester }: Vrx8CatalogAdapter): Promise<void> {
  await vrx8Requester.sendRequest(Vrx8Api.requestEmailChange());
}

export async function verifyChangeEmailCode({ vrx8Requester }: Vrx8CatalogAdapter, code: string): Promise<void> {
  await vrx8Requester.sendRequest(Vrx8Api.verifyChangeEmailCode(code)).catch(handleVerifyChangeEmailCodeErrors);
}

export async function verifyNewEmail(adapter: Vrx8CatalogAdapter, address: string, code: string): Promise<void> {
  await adapter.vrx8Requester.sendRequest(Vrx8Api.verifyNewEmail(address, code)).catch((error) => {
    // The viewer must learn that it is the address, and not the code, that was refused.
    if (isErrorOfType(error, MWErrorType.ValidationError)) throw error;
    handleVerifyChangeEmailCodeErrors(error);
  });
}

/** The link may be opened where nobody is signed in. */
export async function confirmChangeEmail(adapter: Vrx8CatalogAdapter, token: string): Promise<void> {
  const request = Vrx8Api.confirmChangeEmail(token);
  await adapter.unauthenticatedRequester.sendRequest(request).catch(handleVerifyChangeEmailCodeErrors);
}

export async function requestAccountDelete(adapter: Vrx8CatalogAdapter): Promise<void> {
  const subscriptions = await adapter.getUserSubscriptions().catch(noneWithoutShop);
  // Its store would go on charging for an account that is gone, or after a pause or a refused card charge again.
  const external = subscriptions.find((held) => held.isExternal() && !held.isCancelled() && !held.revoked);
  if (external) {
    throw new MWError(
      MWErrorType.AccountDeletionNotAllowed,
      'External subscription is still active',
      AccountDeletionErrorCode.ThirdPartySubscriptionLinked,
      getPaymentMethod(external.order.paymentMethodId),
    );
  }
  await adapter.vrx8Requester.sendRequest(Vrx8Api.requestAccountDelete()).catch(handleAccountDeletionError);
}

export async function deleteAccount(adapter: Vrx8CatalogAdapter, code: string): Promise<void> {
  // Only of a session that has lasted until now does the loss say that the account is gone.
  await adapter.getAccount();
  try {
    await adapter.vrx8Requester.sendRequest(Vrx8Api.deleteAccount(code));
  } catch (error) {
    // It was sent once more because the answer was lost, and nobody can sign in to an account that is gone.
    if (!isSessionLost(error)) handleAccountDeletionError(error);
  }
}

export async function setConsent(
  { vrx8Requester }: Vrx8CatalogAdapter,
  name: string,
  version: string,
  accepted: boolean,
): Promise<void> {
  await vrx8Requester.sendRequest(Vrx8Api.setConsent(getMainProfileId(), name, version, consentStateOf(accepted)));
}

export async function updateDeviceNotificationId(
  { vrx8Requester }: Vrx8CatalogAdapter,
  { backOfficeId }: Device,
  token: string,
): Promise<void> {
  await vrx8Requester.sendRequest(Vrx8Api.updateDeviceNotificationId(backOfficeId, token));
}

export async function unregisterDevices(adapter: Vrx8CatalogAdapter, devices: readonly Device[]): Promise<void> {
  const ids = devices.map(({ backOfficeId }) => backOfficeId);
  const look = async () => !(await adapter.getDevices()).some(({ backOfficeId }) => ids.includes(backOfficeId));
  await adapter.vrx8Requester
    .sendRequest(Vrx8Api.unregisterDevices(ids))
    .catch((error) => unlessDone(error, look))
    .catch(handleUnRegisterDeviceError);
  if (devices.some(({ id }) => id === adapterContext.viewer.deviceId)) adapter.notify(BOEvent.DeviceUnregistered);
}

function noneWithoutShop(error: unknown): [] {
  if (isNotSupportedError(error)) return [];
  throw error;
}
