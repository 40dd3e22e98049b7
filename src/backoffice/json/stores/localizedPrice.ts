import { unreadable } from './storeRecords';

/** "$1,299.00", "1.299,00 €" and "4,99 EUR" as numbers. */
export function parseLocalizedPrice(text: string): number {
  const digits = text.replace(/[^\d.,]/g, '').replace(/^[.,]+|[.,]+$/g, '');
  // With three digits behind it, the last mark parts thousands and not the cents.
  const decimals = /[.,](\d{1,2}|\d{4,})$/.exec(digits)?.[1] ?? '';
  const whole = digits.slice(0, decimals ? -decimals.length : undefined).replace(/[.,]/g, '');
  if (!whole && !decimals) throw unreadable(`'${digits}' is not a valid number`);
  return Number(`${whole || 0}.${decimals || 0}`);
}
