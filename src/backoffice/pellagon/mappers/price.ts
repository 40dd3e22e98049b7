import { textOf } from '../../../core/lenient';

export interface Price {
  readonly amount: number;
  /** Absent where the sign could mean several currencies, or none. */
  readonly currency?: string;
}

/** What else stands before or after an amount is the code itself. */
const CURRENCY_SIGNS: Readonly<Partial<Record<string, string>>> = {
  $: 'USD',
  '€': 'EUR',
  '£': 'GBP',
  '₪': 'ILS',
  '¥': 'JPY',
  '₹': 'INR',
  '₩': 'KRW',
  '₫': 'VND',
  '₱': 'PHP',
  A$: 'AUD',
  CA$: 'CAD',
  HK$: 'HKD',
  MX$: 'MXN',
  NT$: 'TWD',
  NZ$: 'NZD',
  R$: 'BRL',
  'CN¥': 'CNY',
};

const DIRECTION_MARKS = /[\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;
/** Anything else that holds a digit is no price. */
const PRICE = /^([^\d\s]*)\s*(\d.*?)\s*([^\d\s]*)$/;
/** Groups of three digits, then cents. The mark between them differs by country. */
const AMOUNT = /^(?:([1-9]\d{0,2}(?:[.,'’\s]\d{3})+)|(\d+))(?:[.,](\d{1,3}))?$/;

/** As an operator writes one: "$3.99", "0,99 €" or "1,299.00 ₪". Nothing if it can't be told for certain. */
export function findPrice(text: unknown): Price | undefined {
  const [, before = '', number = '', after = ''] = PRICE.exec(textOf(text).replace(DIRECTION_MARKS, '').trim()) ?? [];
  const [, grouped = '', whole = grouped.replace(/\D/g, ''), decimals = '0'] = AMOUNT.exec(number) ?? [];
  if (!whole) return undefined;
  const codes = [before, after].map(currencyOf).filter(Boolean);
  return { amount: Number(`${whole}.${decimals}`), currency: codes.length === 1 ? codes[0] : undefined };
}

function currencyOf(sign: string): string | undefined {
  return CURRENCY_SIGNS[sign] ?? (/^[A-Z]{3}$/.test(sign) ? sign : undefined);
}
