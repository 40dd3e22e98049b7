/*
 * Holds the checks that the store mappers share. They separate two kinds of failure: a record of
 * the wrong platform or without an identifier is an invalid parameter, while content that can't be
 * interpreted is a parsing error.
 */
import { invalidParameter, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { textOf } from '../../../core/lenient';
import type { StoreRecord } from '../../../platform/applicationStore';

/** As the stores' records name the system that they come from. */
type StorePlatform = 'amazon' | 'android' | 'ios';

export function assertPlatform({ platform }: StoreRecord, expected: StorePlatform): void {
  if (platform !== expected) throw invalidParameter(`Subscription platform ${platform} is not supported`);
}

/**
 * An empty value is refused like a missing one; the name serves only the message.
 */
export function requireIdentifier(purchase: StoreRecord, field: string, name: string): string {
  const value = textOf(purchase[field]);
  if (!value) throw invalidParameter(`Missing ${name} in parameters`);
  return value;
}

/**
 * Numbers pass unchanged, 0 included; anything else goes through textOf.
 */
export function transactionDateOf({ transactionDate }: StoreRecord): number | string {
  return typeof transactionDate === 'number' ? transactionDate : textOf(transactionDate);
}

export function unreadable(message: string): MWError {
  return new MWError(MWErrorType.ParsingError, message);
}
