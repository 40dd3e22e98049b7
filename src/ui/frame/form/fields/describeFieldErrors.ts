import type { FieldError } from '../../../../core/errors';
import { ValidationError } from '../../../../core/errors';
import { Log } from '../../../../core/log';
import type { Translate } from '../../../../i18n/i18n';
import { hasText } from '../../../../i18n/i18n';
import type { TextKey } from '../../../../i18n/textKeys';
import type { FieldFaults } from './FormField';
import { RefusedEntriesError } from './rules';

type PrefixOf<Key> = Key extends `${infer Prefix}default` ? Prefix : never;

/** What the keys of a form's error texts begin with. Its "default" stands in for those that are missing. */
export type ErrorTextPrefix = PrefixOf<TextKey>;

/**
 * Words what the back office refuses. An error of "address.city" belongs to the field "city", and `mapField` tells when
 * a field that the form doesn't have stands for one that it has.
 */
export function describeFieldErrors(
  errors: readonly FieldError[],
  t: Translate,
  prefix: ErrorTextPrefix,
  mapField = (field: string) => field,
): FieldFaults {
  const faults: Record<string, string> = {};
  for (const { field = '', errorCode } of errors) {
    const key = mapField(field);
    const name = key.slice(key.indexOf('.') + 1);
    // The first error of a field is the one to show.
    if (faults[name]) continue;
    const textKey = `${prefix}${name}.${errorCode.charAt(0).toLowerCase()}${errorCode.slice(1)}`;
    if (!hasText(textKey)) Log.warn('Form', `Missing translation for ${name} with error code ${errorCode}`);
    faults[name] = t(hasText(textKey) ? textKey : `${prefix}default`);
  }
  return faults;
}

/** For a `catch`: what the back office refuses is told beside its field. All else stays the failure that it is. */
export function refuseFields(
  error: unknown,
  t: Translate,
  prefix: ErrorTextPrefix,
  mapField?: (field: string) => string,
): never {
  if (!(error instanceof ValidationError)) throw error;
  throw new RefusedEntriesError(describeFieldErrors(error.errors, t, prefix, mapField));
}
