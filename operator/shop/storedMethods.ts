import { brandOf } from '../paymentProvider/cards';
import type { EnteredCard } from '../paymentProvider/hostedPages';
import type { JsonRecord } from '../server/request';

/** A means of payment that the provider keeps for a customer. */
export interface StoredMethod {
  readonly id: number;
  readonly type: string;
  readonly paymentSystem: string;
  /** The provider's own name for it. */
  externalId?: string;
  readonly externalData?: JsonRecord;
  readonly displayData?: JsonRecord;
  /** Decides what comes of its payments. */
  readonly cardNumber?: string;
  /** For a bank's page that takes the whole window. */
  readonly returnUrl?: string;
}

/** Those that keep anything. */
export const STORING_SYSTEMS: readonly string[] = ['stripe', 'adyen', 'hyp', 'yuno'];

export const FIRST_CARDS: readonly EnteredCard[] = [
  { number: '4242424242424242', expiry: '1232' },
  { number: '4000002500003155', expiry: '0631' },
  { number: '4000000000009995', expiry: '0330' },
];

export function storedCardOf(paymentSystem: string, { number, expiry }: EnteredCard): Omit<StoredMethod, 'id'> {
  const brand = brandOf(number);
  const type = brand === 'maestro' ? brand : 'card';
  const displayData = {
    type,
    brand,
    lastFourDigits: number.slice(-4),
    expiryMonth: Number(expiry.slice(0, 2)),
    expiryYear: 2000 + Number(expiry.slice(2)),
  };
  return { type, paymentSystem, externalId: `card_${number.slice(-4)}`, displayData, cardNumber: number };
}

/** For whoever is shown only the provider's own name for it. */
export const findCardNumber = (methods: readonly StoredMethod[]) => (externalId: unknown) =>
  methods.find((method) => method.externalId === externalId)?.cardNumber;

/** As Adyen tells its own form. */
export function adyenCardJson({ externalId, displayData = {} }: StoredMethod): object {
  const { brand, lastFourDigits: lastFour } = displayData;
  const supportedShopperInteractions = ['Ecommerce'];
  return { id: externalId, type: 'scheme', name: 'Card', brand, lastFour, supportedShopperInteractions };
}

export function storedMethodJson({ cardNumber: _number, returnUrl: _url, ...method }: StoredMethod): object {
  return method;
}
