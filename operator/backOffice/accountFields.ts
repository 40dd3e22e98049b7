/*
 * Checks account fields that arrive as loose JSON, and copies them onto an account record.
 * Validation has to come first: it gathers the faults of all fields into one refusal, while
 * applying looks at no pattern again. A field without a rule passes validation, and applying
 * copies only the names and groups it lists.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { ValidationErrorCode } from '../../src/core/errorTypes';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import { isRecord } from '../server/request';

const PIN = /^\d{4}$/;
const NAME = /^.{1,40}$/;

/**
 * Names with a dot belong to the nested address. Both ends are anchored, so the whole value has to
 * fit. A surname may be empty, a first name may not.
 */
const PATTERNS: Readonly<Record<string, RegExp>> = {
  username: /^\S{3,60}$/,
  email: /^[^\s@]+@[^\s@]+$/,
  password: /^.{8,100}$/,
  firstName: NAME,
  surname: /^.{0,40}$/,
  pin: PIN,
  purchasePin: PIN,
  'address.city': /^.{1,60}$/,
  'address.postalCode': /^[\w -]{4,10}$/,
};

/**
 * By position: first the code for an activated holder, then the one for a holder not yet
 * activated. `findFault` picks by that index.
 */
const TAKEN_CODES = {
  username: [
    ValidationErrorCode.ActiveAccountWithUsernameExists,
    ValidationErrorCode.InactiveAccountWithUsernameExists,
  ],
  email: [ValidationErrorCode.ActiveAccountWithEmailExists, ValidationErrorCode.InactiveAccountWithEmailExists],
} as const;

/** Refuses with every fault of the fields that are given. The name and address of `owner` don't count as taken. */
export function validateAccountFields(fields: JsonRecord, accounts: AccountDirectory, owner?: AccountRecord): void {
  function findFault(field: string, value: unknown): ValidationErrorCode | undefined {
    if (field === 'confirmPassword') return value === fields.password ? undefined : ValidationErrorCode.ValuesDontMatch;
    // Without the own-key test, a field called `constructor` would find an inherited member, which
    // has no `test` to call.
    if (!Object.hasOwn(PATTERNS, field)) return undefined;
    if (typeof value !== 'string' || !PATTERNS[field]?.test(value)) {
      return value === '' ? ValidationErrorCode.NotEmpty : ValidationErrorCode.Unknown;
    }
    if (field !== 'username' && field !== 'email') return undefined;
    const holder = accounts.find((account) => account !== owner && account[field] === value);
    return holder && TAKEN_CODES[field][holder.isActivated ? 0 : 1];
  }

  const address = isRecord(fields.address) ? fields.address : {};
  const ofAddress = Object.entries(address).map(([field, value]) => [`address.${field}`, value] as const);
  const errors = [...Object.entries(fields), ...ofAddress].flatMap(([field, value]) => {
    // Null counts as not given, like undefined, and is never a fault.
    const errorCode = value == null ? undefined : findFault(field, value);
    return errorCode ? [{ field, errorCode }] : [];
  });
  if (errors.length > 0) throw new Refusal(HttpStatus.UnprocessableEntity, 'Invalid fields', undefined, { errors });
}

/** Of fields that have been validated. Name, address and password have their own ways of changing. */
export function applyAccountFields(account: AccountRecord, fields: JsonRecord): void {
  for (const name of ['firstName', 'surname', 'pin', 'purchasePin'] as const) {
    const value = fields[name];
    if (typeof value === 'string') account[name] = value;
  }
  for (const group of ['address', 'attributes'] as const) {
    const values = fields[group];
    // Merged one level deep: `{ city: 'Haifa' }` changes the city and keeps the stored postal
    // code.
    if (isRecord(values)) account[group] = { ...account[group], ...values };
  }
}
