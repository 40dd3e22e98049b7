import { idOf } from '../../../core/lenient';

// Answers that come as XML have only texts.

export function flagOf(value: unknown): boolean | undefined {
  return value == null || value === '' ? undefined : `${value}`.toLowerCase() === 'true';
}

export function amountOf(value: unknown): number | undefined {
  const text = idOf(value).trim();
  const amount = Number(text);
  return text && !Number.isNaN(amount) ? amount : undefined;
}
