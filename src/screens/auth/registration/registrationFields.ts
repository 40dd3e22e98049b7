import { ValidationErrorCode } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import type { Translate } from '../../../i18n/i18n';
import { hasText } from '../../../i18n/i18n';
import type { RegistrationField } from '../../../model/account/registration';
import {
  RegistrationFieldCode,
  RegistrationFieldGroup,
  RegistrationFieldType,
} from '../../../model/account/registration';
import { describeFieldErrors } from '../../../ui/frame/form/fields/describeFieldErrors';
import type { FormField } from '../../../ui/frame/form/fields/FormField';
import { isEmptyValue } from '../../../ui/frame/form/fields/rules';
import { newPassword, verbatim } from '../../../ui/frame/form/fields/verbatim';
import type { TextInputProps } from '../../../ui/kit/textInput/TextInput';
import { isPin } from '../../profiles/pin/validatePIN';

const { Username, Email, Password, ConfirmPassword, FirstName, Surname, Pin } = RegistrationFieldCode;

/** A browser that knows the viewer fills in most of a form by itself. */
const INPUT_PROPS = new Map<string, TextInputProps>([
  [Username, { ...verbatim, autoComplete: 'username' }],
  [Email, { ...verbatim, type: 'email', inputMode: 'email', autoComplete: 'email' }],
  [Password, newPassword],
  [Pin, { inputMode: 'numeric', autoComplete: 'off' }],
  [FirstName, { autoCapitalize: 'words', autoComplete: 'given-name' }],
  [Surname, { autoCapitalize: 'words', autoComplete: 'family-name' }],
  ['addressLine1', { autoCapitalize: 'words', autoComplete: 'address-line1' }],
  ['addressLine2', { autoCapitalize: 'words', autoComplete: 'address-line2' }],
  ['city', { autoCapitalize: 'words', autoComplete: 'address-level2' }],
  ['postalCode', { autoCapitalize: 'characters', autoComplete: 'postal-code' }],
  ['state', { autoCapitalize: 'words', autoComplete: 'address-level1' }],
  ['phoneNumber', { inputMode: 'tel', autoComplete: 'tel' }],
]);

const INPUT_MODES = new Map<string, TextInputProps['inputMode']>([
  [RegistrationFieldType.Integer, 'numeric'],
  [RegistrationFieldType.Number, 'decimal'],
]);

/** The PIN's own title tells which one holds until the viewer chooses another. */
function getRegistrationFieldTitle({ code, tmId }: RegistrationField, t: Translate): string {
  if (!hasText(tmId)) return tmId;
  if (code !== Pin) return t(tmId);
  const { defaultProfilePin } = mw.configuration;
  return defaultProfilePin ? t(tmId, { defaultProfilePin }) : t('settings.myPin');
}

/** The inputs of one step. The password of the account is asked for twice. */
export function createRegistrationFormFields(fields: readonly RegistrationField[], t: Translate): FormField[] {
  return fields.flatMap((field): FormField[] => {
    const { code, group, type, required, validation } = field;
    const isSwitch = type === RegistrationFieldType.Boolean;

    const create = (dataKey: string, title: string, twin = dataKey): FormField => ({
      dataKey,
      title,
      required,
      secure: type === RegistrationFieldType.Password,
      isSwitch,
      maxLength: validation?.max,
      inputProps: INPUT_PROPS.get(code) ?? { inputMode: INPUT_MODES.get(type) },
      validator(values) {
        const value = values[dataKey];
        // It could be entered nowhere, and so never changed.
        if (code === Pin && !isEmptyValue(value) && !isPin(`${value}`)) return t('settings.errors.profilePinTooShort');
        const isMissing = required && !isSwitch && isEmptyValue(value);
        // The twin's own rule speaks up while it is still empty.
        const isDifferent = !isEmptyValue(values[twin]) && values[twin] !== value;
        if (!isMissing && !isDifferent) return undefined;
        const errorCode = isMissing ? ValidationErrorCode.NotEmpty : ValidationErrorCode.ValuesDontMatch;
        return describeFieldErrors([{ field: dataKey, errorCode }], t, 'registration.errors.')[dataKey];
      },
    });

    const title = getRegistrationFieldTitle(field, t);
    if (group !== RegistrationFieldGroup.Main || code !== Password) return [create(code, title)];
    return [
      create(Password, title, ConfirmPassword),
      create(ConfirmPassword, t('registration.form.confirmPassword'), Password),
    ];
  });
}
