export interface FinalAmount {
  readonly amountAfterDiscount: number;
  /** 0, or negative: the part of the discount that exceeds the price. */
  readonly lostAmount: number;
}

/** To whole cents, halves away from zero. */
export function roundAmount(amount: number): number {
  return toCents(amount) / 100;
}

export function calculateFinalAmountWithAmountDiscount(price: number, discount: number): FinalAmount {
  const difference = roundAmount(price) - roundAmount(discount);
  return { amountAfterDiscount: Math.max(difference, 0), lostAmount: Math.min(difference, 0) };
}

/** Rounded down to whole cents. */
export function calculateFinalAmountWithPercentageDiscount(price: number, percentage: number): FinalAmount {
  // From whole cents: 1.4 × 90 is a hair under 126, which would be rounded down by a full cent.
  const cents = Math.floor((toCents(price) * (100 - percentage)) / 100);
  return { amountAfterDiscount: Math.max(cents, 0) / 100, lostAmount: 0 };
}

function toCents(amount: number): number {
  return Math.trunc(amount * 100 + Math.sign(amount) * 0.5);
}
