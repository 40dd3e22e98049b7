import type { PaymentMethodId } from './paymentTypes';

export interface ReturnPolicy {
  /** An ISO 8601 duration. */
  readonly period: string;
  /** In the offer's currency. */
  readonly price: number;
}

export type OfferFields = Pick<
  OfferObject,
  'id' | 'price' | 'currency' | 'paymentMethodId' | 'rentalPeriod' | 'discount' | 'returnPolicy'
>;

/** One price at which a product can be had. */
export class OfferObject {
  /** An application store's own id of the offer. */
  readonly id?: string;
  readonly price: number;
  readonly currency?: string;
  /** The only method that may pay it; without one, any may. */
  readonly paymentMethodId?: PaymentMethodId;
  /** In milliseconds. */
  readonly rentalPeriod?: number;
  readonly discount?: OfferDiscountObject;
  readonly returnPolicy?: ReturnPolicy;

  constructor(fields: OfferFields) {
    this.id = fields.id;
    this.price = fields.price;
    this.currency = fields.currency;
    this.paymentMethodId = fields.paymentMethodId;
    this.rentalPeriod = fields.rentalPeriod;
    this.discount = fields.discount;
    this.returnPolicy = fields.returnPolicy;
  }

  isPaymentMethodSupported(paymentMethodId: PaymentMethodId): boolean {
    return accepts(this.paymentMethodId, paymentMethodId);
  }

  isFree(): boolean {
    return this.price === 0;
  }

  isCurrencySupported(currency: string | undefined): boolean {
    return this.isFree() || this.currency === currency;
  }
}

/** A reduced price of an offer. */
export class OfferDiscountObject {
  constructor(
    readonly price: number,
    readonly currency: string,
    /** The part of the discount that the price was too low to absorb. */
    readonly lostAmount: number,
    readonly paymentMethodId?: PaymentMethodId,
  ) {}

  isPaymentMethodSupported(paymentMethodId: PaymentMethodId): boolean {
    return accepts(this.paymentMethodId, paymentMethodId);
  }
}

function accepts(required: PaymentMethodId | undefined, offered: PaymentMethodId): boolean {
  return required == null || required === offered;
}
