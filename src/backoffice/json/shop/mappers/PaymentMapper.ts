/*
 * Maps what the back office says about paying: the methods on offer, a single payment, its status,
 * and the configuration of Adyen's form. Payments are read field by field, and what only one
 * provider needs is gathered apart in the custom properties. The configuration is passed on nearly
 * whole, with just the fields that this client relies on checked.
 */
import type { Fields } from '../../../../core/lenient';
import { dateOf, idOf, recordsOf, textOf } from '../../../../core/lenient';
import { compactMap } from '../../../../core/lists';
import { Log } from '../../../../core/log';
import { readRecord } from '../../../../core/wire';
import { EXTERNAL_STORE_IDS } from '../../../../model/commerce/externalStores';
import { isAdyenPaymentResponse } from '../../../../model/commerce/gateways/adyenMappings';
import type { AdyenConfiguration } from '../../../../model/commerce/gateways/adyenTypes';
import type { PaymentMethod } from '../../../../model/commerce/PaymentMethod';
import { getPaymentMethod, isVarnelPaymentMethod } from '../../../../model/commerce/PaymentMethod';
import type { PaymentCustomProperties } from '../../../../model/commerce/PaymentObject';
import { PaymentObject } from '../../../../model/commerce/PaymentObject';
import { PaymentStatus } from '../../../../model/commerce/PaymentStatus';
import { PaymentMethodId } from '../../../../model/commerce/paymentTypes';
import { getUserDomain } from '../../../core/session';
import { mapPaymentMethodId } from './paymentMethodIds';
import { findOneOf } from './readOneOf';

const TAG = 'PaymentMapper';

/** The application stores don't depend on the back office, so they are always among them. */
export function paymentMethodsFromJson(json: unknown): PaymentMethod[] {
  // Ids that this client doesn't count as its own are dropped. The rest keep the order of the back
  // office, and the stores follow; with nothing on offer the stores alone remain.
  const offered = compactMap(recordsOf(json), ({ id }) => (isVarnelPaymentMethod(idOf(id)) ? idOf(id) : undefined));
  return [...offered, ...EXTERNAL_STORE_IDS].map(getPaymentMethod);
}

export function paymentFromJson(json: unknown): PaymentObject {
  const wire = readRecord(json, 'payment');
  const { paymentMethodId, status, currency, description, message, endDate } = wire.fields;
  const payment = new PaymentObject(
    wire.id('id'),
    wire.id('referenceId'),
    mapPaymentMethodId(paymentMethodId),
    paymentStatusFromJson(status),
    new Date(wire.timeMs('creationDate')),
    wire.number('amount'),
    textOf(currency),
    textOf(description),
    textOf(message),
    dateOf(endDate),
  );
  // Taken from the raw record, since the provider's fields have no place in the constructor.
  payment.customProperties = customPropertiesOf(wire.fields);
  return payment;
}

/** One that this client doesn't know isn't settled. */
export function paymentStatusFromJson(status: unknown): PaymentStatus {
  return findOneOf(status, PaymentStatus) ?? PaymentStatus.InProgress;
}

/** The provider's form gets the whole record, of which this client knows little. */
export function adyenConfigurationFromJson(json: unknown): AdyenConfiguration {
  const wire = readRecord(json, 'configuration');
  const methodFromJson = (item: unknown) => {
    const method = readRecord(item, 'method');
    return { ...method.fields, type: method.text('type') };
  };
  // The raw fields are spread first so that the checked ones replace them. The other way round, an
  // unchecked value would win.
  return {
    ...wire.fields,
    clientKey: wire.text('clientKey'),
    environment: wire.text('environment'),
    countryCode: wire.optionalText('countryCode') || getUserDomain() || '',
    paymentMethods: wire.each('paymentMethods', methodFromJson),
    storedPaymentMethods: wire.each('storedPaymentMethods', (item) => {
      const method = methodFromJson(item);
      // A stored method is read like any other, then must have an id as well. The second read
      // works on the copy, which still holds all raw fields.
      return { ...method, id: readRecord(method, 'method').id('id') };
    }),
  };
}

function customPropertiesOf(payment: Fields): PaymentCustomProperties {
  // Compares the id as it came from the wire, not the mapped one.
  const { id, paymentMethodId, stripePaymentClientSecret, stripePublishableApiKey, adyenResponse } = payment;
  if (paymentMethodId === PaymentMethodId.Stripe) {
    const stripe = {
      clientSecret: textOf(stripePaymentClientSecret),
      publicApiKey: textOf(stripePublishableApiKey),
    };
    // Missing keys are logged, but the payment is still mapped and carries the stripe object as it
    // is. Whoever uses it has to expect empty values.
    if (!stripe.clientSecret || !stripe.publicApiKey) Log.error(TAG, 'Missing required Stripe properties', id);
    return { stripe };
  }
  // Any method other than these two has no custom properties, and so has an Adyen payment without
  // a usable response. An empty object therefore doesn't tell which of the two it was.
  if (paymentMethodId !== PaymentMethodId.Adyen) return {};
  if (isAdyenPaymentResponse(adyenResponse)) return { adyen: { response: adyenResponse } };
  Log.debug(TAG, 'Missing Adyen properties in Payment response');
  return {};
}
