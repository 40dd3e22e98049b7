import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf, textOf } from '../../../core/lenient';
import { readRecord } from '../../../core/wire';
import type { AdyenConfiguration, AdyenPaymentResponse } from '../../../model/commerce/gateways/adyenTypes';
import type { PaymentMethod } from '../../../model/commerce/PaymentMethod';
import type { Money, ProviderData } from '../../../model/commerce/paymentTypes';
import { CheckoutPaymentStatus, PaymentSystem } from '../../../model/commerce/paymentTypes';
import type { UserSubscriptionObject } from '../../../model/commerce/UserSubscriptionObject';
import { adapterContext } from '../../core/AdapterContext';
import * as payments from '../requests/payments';
import { mapToHypLanguage } from '../shopQuery';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { paymentResponseFromConfirmPaymentJson } from './mappers/AdyenMapper';
import { adyenConfigurationFromJson, paymentMethodsFromJson } from './mappers/PaymentMapper';
import { userSubscriptionStatusFromJson } from './mappers/UserSubscriptionMapper';

export async function getPaymentMethods({ vrx8Requester }: Vrx8CatalogAdapter): Promise<PaymentMethod[]> {
  return paymentMethodsFromJson(await vrx8Requester.sendRequest(payments.getPaymentMethods()));
}

export async function getAdyenConfiguration(
  { vrx8Requester }: Vrx8CatalogAdapter,
  price: Money,
): Promise<AdyenConfiguration> {
  return adyenConfigurationFromJson(await vrx8Requester.sendRequest(payments.getAdyenConfiguration(price)));
}

export async function confirmAdyenPayment(
  { vrx8Requester }: Vrx8CatalogAdapter,
  confirmation: Parameters<typeof payments.confirmAdyenPayment>[0],
): Promise<AdyenPaymentResponse> {
  return paymentResponseFromConfirmPaymentJson(
    await vrx8Requester.sendRequest(payments.confirmAdyenPayment(confirmation)),
  );
}

export async function getStripePublicKey({ vrx8Requester }: Vrx8CatalogAdapter): Promise<string> {
  const key = textOf(fieldsOf(await vrx8Requester.sendRequest(payments.getStripePublicKey())).publicKey);
  if (key) return key;
  throw new MWError(MWErrorType.ImproperConfiguration, 'Missing publicKey in response');
}

export async function startStripeCustomerPortalSession(
  { vrx8Requester }: Vrx8CatalogAdapter,
  returnUrl: string,
): Promise<{ url: string }> {
  const json = await vrx8Requester.sendRequest(payments.startStripeCustomerPortalSession(returnUrl));
  return { url: readRecord(json, 'portal').text('url') };
}

/** Answers the subscription that the checkout has paid. */
export async function completeCheckoutSession(
  { vrx8Requester }: Vrx8CatalogAdapter,
  {
    checkoutSessionId,
    checkoutStatus,
  }: { readonly checkoutSessionId: string; readonly checkoutStatus: CheckoutPaymentStatus },
): Promise<Pick<UserSubscriptionObject, 'id' | 'status'>> {
  const isSuccess = checkoutStatus === CheckoutPaymentStatus.Success;
  const request = payments.completeStripeCheckoutSession({ checkoutSessionId, isSuccess });
  const wire = readRecord(await vrx8Requester.sendRequest(request), 'userSubscription');
  return { id: wire.id('id'), status: userSubscriptionStatusFromJson(wire) };
}

/** The address of the page on which the viewer enters a card. */
export async function getAddCustomerPaymentMethodUrl(
  { vrx8Requester }: Vrx8CatalogAdapter,
  { paymentSystem, returnUrlPrefix }: { readonly paymentSystem: PaymentSystem; readonly returnUrlPrefix: string },
): Promise<string> {
  if (paymentSystem !== PaymentSystem.Hyp) throw notSupported(`A card page of ${paymentSystem}`);
  const page = { language: mapToHypLanguage(adapterContext.language), returnUrlPrefix };
  const json = await vrx8Requester.sendRequest(payments.getHypAddCustomerPaymentMethodUrl(page));
  return readRecord(json, 'page').text('url');
}

export async function getYunoConfiguration({ vrx8Requester }: Vrx8CatalogAdapter): Promise<ProviderData> {
  return readRecord(await vrx8Requester.sendRequest(payments.getYunoConfiguration()), 'configuration').fields;
}

/** Answers the session's id. */
export async function startYunoSession(
  { vrx8Requester }: Vrx8CatalogAdapter,
  returnUrl: string,
  paymentId?: string,
): Promise<string> {
  const request = paymentId
    ? payments.startYunoCheckoutSession(paymentId, returnUrl)
    : payments.startYunoAddPaymentMethodSession(returnUrl);
  return readRecord(await vrx8Requester.sendRequest(request), 'session').text('checkoutSessionId');
}
