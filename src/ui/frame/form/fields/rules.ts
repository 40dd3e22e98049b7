import type { FieldError } from '../../../../core/errors';
import { ValidationError } from '../../../../core/errors';
import { ValidationErrorCode } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import type { Translate } from '../../../../i18n/i18n';
import { hasText } from '../../../../i18n/i18n';
import { RegistrationFieldCode } from '../../../../model/account/registration';
import type { FormData, FormField, FormValue } from './FormField';

const { Password, ConfirmPassword } = RegistrationFieldCode;

/** The only failure of a step that is told beside its fields. Whoever throws another has told it already. */
export class FormValidationError extends ValidationError {}

export function isEmptyValue(value: FormValue): boolean {
  return value === undefined || value === '';
}

/** The other one's own rule speaks up while it is still empty. */
const validateValuesMatch = (values: FormData, own: string, other: string) =>
  isEmptyValue(values[other]) || values[own] === values[other] ? undefined : ValidationErrorCode.ValuesDontMatch;

export const validatePasswordField = (values: FormData) => validateValuesMatch(values, Password, ConfirmPassword);

export const validateConfirmPasswordField = (values: FormData) =>
  validateValuesMatch(values, ConfirmPassword, Password);

/** What can be told without the back office: the first fault of each field. */
export function findFieldErrors(fields: readonly FormField[], values: FormData): FieldError[] {
  return fields.flatMap(({ dataKey, required, isSwitch, validator }) => {
    const isMissing = required && !isSwitch && isEmptyValue(values[dataKey]);
    const errorCode = isMissing ? ValidationErrorCode.NotEmpty : validator?.(values);
    return errorCode ? [{ field: dataKey, errorCode }] : [];
  });
}

/**
 * The text for each field, by its code. An error of "address.city" belongs to "city", and `mapField` tells when a field
 * that the form doesn't have stands for one that it has.
 */
export function describeFieldErrors(
  errors: readonly FieldError[],
  t: Translate,
  mapField = (field: string) => field,
): Readonly<Record<string, string>> {
  const texts: Record<string, string> = {};
  for (const { field = '', errorCode } of errors) {
    const key = mapField(field);
    const name = key.slice(key.indexOf('.') + 1);
    // The first error of a field is the one to show.
    if (texts[name]) continue;
    const textKey = `registration.errors.${name}.${errorCode.charAt(0).toLowerCase()}${errorCode.slice(1)}`;
    if (!hasText(textKey)) Log.warn('Form', `Missing translation for ${name} with error code ${errorCode}`);
    texts[name] = t(hasText(textKey) ? textKey : 'registration.errors.default');
  }
  return texts;
}
