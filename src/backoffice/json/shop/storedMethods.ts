import type { MWError } from '../../../core/errors';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { PaymentMethodType, PaymentSystem } from '../../../model/commerce/paymentTypes';
import type { NewPaymentMethod } from '../../core/adapter/PaymentOperations';
import { RequestHeadersKeys } from '../../core/http/httpVocabulary';
import { handleAddCustomerPaymentMethodError, handleRemovePaymentMethodsError } from '../errors/paymentErrors';
import * as payments from '../requests/payments';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import {
  customerPaymentMethodFromAddResponse,
  customerPaymentMethodFromJson,
  customerPaymentMethodIdFromLocation,
  customerPaymentMethodsFromJson,
} from './mappers/CustomerPaymentMethodMapper';

export async function getCustomerPaymentMethods(
  { vrx8Requester }: Vrx8CatalogAdapter,
  system: PaymentSystem,
  type?: PaymentMethodType,
): Promise<CustomerPaymentMethod[]> {
  const request = payments.getCustomerPaymentMethods(system, type);
  return customerPaymentMethodsFromJson(await vrx8Requester.sendRequest(request));
}

export async function getCustomerPaymentMethodById(
  { vrx8Requester }: Vrx8CatalogAdapter,
  id: number,
): Promise<CustomerPaymentMethod | undefined> {
  return customerPaymentMethodFromJson(await vrx8Requester.sendRequest(payments.getCustomerPaymentMethod(id)));
}

export async function addCustomerPaymentMethod(
  adapter: Vrx8CatalogAdapter,
  method: NewPaymentMethod,
): Promise<CustomerPaymentMethod | undefined> {
  return sendNewMethod(adapter, method).catch(handleAddCustomerPaymentMethodError);
}

async function sendNewMethod(
  adapter: Vrx8CatalogAdapter,
  method: NewPaymentMethod,
): Promise<CustomerPaymentMethod | undefined> {
  const { json, headers } = await adapter.vrx8Requester.send(payments.addCustomerPaymentMethod(method));
  try {
    return customerPaymentMethodFromAddResponse(json, method.externalData);
  } catch (error) {
    if (!isErrorOfType(error, MWErrorType.BOBadResponse)) throw error;
    // Of some cards the answer tells only where they are.
    const id = customerPaymentMethodIdFromLocation(headers.get(RequestHeadersKeys.Location));
    const stored = await adapter.getCustomerPaymentMethodById(id);
    if (stored?.type !== PaymentMethodType.Card) throw error;
    return stored;
  }
}

/** Never rejects: each has an outcome of its own. */
export async function deleteCustomerPaymentMethods(
  { vrx8Requester }: Vrx8CatalogAdapter,
  ids: readonly number[],
): Promise<{ id: number; error: MWError }[]> {
  const failures: { id: number; error: MWError }[] = [];
  const remove = async (id: number) => {
    try {
      await vrx8Requester.sendRequest(payments.deleteCustomerPaymentMethod(id));
    } catch (error) {
      // It is gone already, perhaps by the first of two requests.
      if (isErrorOfType(error, MWErrorType.HttpNotFound)) return;
      failures.push({ id, error: handleRemovePaymentMethodsError(error) });
    }
  };
  await Promise.all(ids.map(remove));
  return failures;
}

/** Those that pay for no subscription that is still held. */
export async function getRemovableCards(
  adapter: Vrx8CatalogAdapter,
  system: PaymentSystem,
): Promise<CustomerPaymentMethod[]> {
  const cards = adapter.getCustomerPaymentMethods(system, PaymentMethodType.Card);
  if (system === PaymentSystem.Yuno) return cards;
  const [stored, infos, held] = await Promise.all([
    cards,
    adapter.getSubscriptionsPaymentInfo(),
    adapter.getUserSubscriptions(),
  ]);
  const heldIds = held.filter((subscription) => !subscription.isCancelled()).map(({ id }) => id);
  const paying = infos.filter(({ userSubscriptionId }) => heldIds.includes(userSubscriptionId));
  return stored.filter(({ id }) => !paying.some(({ customerPaymentMethodId }) => customerPaymentMethodId === id));
}
