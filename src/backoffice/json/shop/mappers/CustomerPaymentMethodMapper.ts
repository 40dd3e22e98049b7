/*
 * Maps the payment methods that a customer has saved, whether they come as a list, in the answer
 * to adding one, or as the bare id in a Location header. The type of a record decides which
 * further fields are read. An unknown type gives undefined, while an unknown payment system or
 * display data of the wrong kind throws, so callers must be ready for both.
 */
import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { fieldsOf, textOf, wholeNumberOf } from '../../../../core/lenient';
import type { WireRecord } from '../../../../core/wire';
import { isRecord, readEach, readRecord } from '../../../../core/wire';
import type { CardDisplayData, CustomerPaymentMethod } from '../../../../model/commerce/CustomerPaymentMethod';
import { isAdyenPaymentResponse } from '../../../../model/commerce/gateways/adyenMappings';
import type { ProviderData } from '../../../../model/commerce/paymentTypes';
import { PaymentMethodType, PaymentSystem } from '../../../../model/commerce/paymentTypes';
import { refuseUnfinishedPayment } from './AdyenMapper';

/**
 * Typed as unknown so that a raw value from the wire can be looked up without a cast.
 */
const CARD_DISPLAY_TYPES: readonly unknown[] = ['card', 'maestro'];
const PAYPAL_DISPLAY_TYPE = 'paypal';

/** Nothing for a type that this client doesn't know. */
export function customerPaymentMethodFromJson(json: unknown): CustomerPaymentMethod | undefined {
  const wire = readRecord(json, 'paymentMethod');
  const type = Object.values(PaymentMethodType).find((known) => known === wire.fields.type);
  // Read before the type is looked at, so a record with an unknown payment system fails even if
  // its type is unknown too.
  const method = { id: wire.number('id'), paymentSystem: systemOf(wire) };
  switch (type) {
    case PaymentMethodType.Card:
      return { ...method, type, externalId: textOf(wire.fields.externalId), displayData: cardDisplayDataOf(wire) };
    case PaymentMethodType.Maestro:
      return { ...method, type, externalId: wire.optionalText('externalId') };
    case PaymentMethodType.BoletoBancario:
    case PaymentMethodType.Choice:
      return { ...method, type, externalData: wire.record('externalData').fields };
    case PaymentMethodType.PayPal:
      return { ...method, type, externalId: wire.text('externalId'), shopperEmail: shopperEmailOf(wire) };
    case PaymentMethodType.Oxxo:
      return { ...method, type };
    default:
      return undefined;
  }
}

export function customerPaymentMethodsFromJson(json: unknown): CustomerPaymentMethod[] {
  return readEach(json, 'paymentMethods', customerPaymentMethodFromJson);
}

/** Fails where the provider first wants to ask the shopper, or refuses. */
export function customerPaymentMethodFromAddResponse(
  json: unknown,
  externalData: ProviderData,
): CustomerPaymentMethod | undefined {
  // The answer has one of two shapes: the method that was created, or extra parameters with
  // Adyen's reply. The first wins if both are there.
  const { customerPaymentMethod, extraParameters } = fieldsOf(json);
  if (isRecord(customerPaymentMethod)) {
    const method = customerPaymentMethodFromJson(customerPaymentMethod);
    // A card of this kind is confirmed with the first payment, which needs what the shopper has entered.
    return method?.type === PaymentMethodType.Maestro ? { ...method, externalData } : method;
  }
  const { adyenResponse } = fieldsOf(extraParameters);
  // This call never returns, so the error below is left for answers that hold neither a method nor
  // a reply from Adyen.
  if (isAdyenPaymentResponse(adyenResponse)) refuseUnfinishedPayment(adyenResponse);
  throw new MWError(MWErrorType.BOBadResponse, 'No required extra parameters in response');
}

/** From the address of what has been created. */
export function customerPaymentMethodIdFromLocation(location: string | null): number {
  // Takes what follows the last slash: 'methods/42' gives 42. Without a slash lastIndexOf gives
  // -1, so the slice starts at 0 and the whole text is read.
  const id = wholeNumberOf(location?.slice(location.lastIndexOf('/') + 1));
  if (!Number.isNaN(id)) return id;
  throw new MWError(MWErrorType.BOBadResponse, 'The Location header has no id of a customer payment method');
}

/**
 * Stricter than the type: every method carries its system, so there is no result without a known
 * one.
 */
function systemOf(wire: WireRecord): PaymentSystem {
  const system = Object.values(PaymentSystem).find((known) => known === wire.fields.paymentSystem);
  if (!system) throw wire.error('paymentSystem', 'expected a known one');
  return system;
}

function cardDisplayDataOf(wire: WireRecord): CardDisplayData {
  const { type, brand, expiryMonth, expiryYear, lastFourDigits } = wire.record('displayData').fields;
  // A method of type card may be displayed as 'maestro', so both are accepted here.
  if (!CARD_DISPLAY_TYPES.includes(type)) throw wire.error('displayData', 'expected that of a card');
  return {
    brand: textOf(brand),
    expiryMonth: wholeNumberOf(expiryMonth),
    expiryYear: wholeNumberOf(expiryYear),
    lastFourDigits: textOf(lastFourDigits),
  };
}

function shopperEmailOf(wire: WireRecord): string {
  const { type, shopperEmail } = wire.record('displayData').fields;
  // Checked before the email is read, so that data of another kind isn't taken for a PayPal
  // account.
  if (type !== PAYPAL_DISPLAY_TYPE) throw wire.error('displayData', 'expected that of PayPal');
  return textOf(shopperEmail);
}
