import { debugFeatures } from '../../../core/featureFlags';
import { isRecord } from '../../../core/wire';
import type { AccountData, RegistrationField, RegistrationSubStep } from '../../../model/account/registration';
import { RegistrationFieldCode, RegistrationFieldGroup } from '../../../model/account/registration';
import type { FormData, FormValue } from '../../../ui/frame/form/fields/FormField';
import { isEmptyValue } from '../../../ui/frame/form/fields/rules';

type SubSteps = readonly RegistrationSubStep[];

/** A code that occurs twice keeps its first place and its last field. */
function fieldsOf(subSteps: SubSteps): Iterable<RegistrationField> {
  return new Map(subSteps.flatMap(({ fields }) => fields).map((field) => [field.code, field])).values();
}

const isMain = (group: string) => group === '' || group === RegistrationFieldGroup.Main;

/** For the back office: the main fields, with a record for each further group. */
export function prepareAccountData(subSteps: SubSteps, data: FormData): AccountData {
  return groupFields(subSteps, data, '');
}

/** For a check of one step, in which the fields of the others are still unknown. */
export function prepareAccountValidationData(subSteps: SubSteps, data: FormData): AccountData {
  return groupFields(subSteps, data, null);
}

function groupFields(subSteps: SubSteps, data: FormData, absent: '' | null): AccountData {
  const account: Record<string, unknown> = {};
  for (const { code, group, required } of fieldsOf(subSteps)) {
    const value = data[code];
    if (!required && isEmptyValue(value)) continue;
    if (isMain(group)) {
      account[code] = value ?? absent;
    } else {
      const members = account[group];
      account[group] = { ...(isRecord(members) && members), [code]: value ?? absent };
    }
  }
  return account;
}

/** What a stage begins with: the account as it is, or what a link into the registration has brought along. */
export function prepareFormConfigData(subSteps: SubSteps, account: AccountData): FormData {
  const data: Record<string, FormValue> = {};
  for (const { code, group } of fieldsOf(subSteps)) {
    const members = isMain(group) ? account : account[group];
    data[code] = toFormValue(isRecord(members) ? members[code] : undefined);
  }
  return { ...data, ...registrationDataMock };
}

function toFormValue(value: unknown): FormValue {
  if (typeof value === 'number') return String(value);
  return typeof value === 'string' || typeof value === 'boolean' ? value : undefined;
}

/**
 * The first part of the form that lacks a value. Where more follows, the viewer may have been there already, and isn't
 * asked again for what can be left out.
 */
export function findIncompleteStep(subSteps: SubSteps, account: AccountData, isFollowed: boolean): number {
  const data = prepareFormConfigData(subSteps, account);
  return subSteps.findIndex(({ fields }) =>
    fields.some(({ code, required }) => (required || !isFollowed) && isEmptyValue(data[code])),
  );
}

/** For the log, which must not have the values. */
export function getKeysWithNonEmptyValues(data: FormData): string[] {
  return Object.keys(data).filter((key) => !isEmptyValue(data[key]));
}

/** Spares a developer the typing. A production build has none of it. */
const registrationDataMock: FormData =
  import.meta.env.DEV && debugFeatures.mockRegistrationData ? createRegistrationData() : {};

function createRegistrationData(): FormData {
  const name = Math.random().toString(36).slice(2, 14);
  const { Username, Email, Password, ConfirmPassword, FirstName, Surname } = RegistrationFieldCode;
  return {
    [Username]: name,
    [Email]: `${name}@example.com`,
    [Password]: 'password',
    [ConfirmPassword]: 'password',
    ...Object.fromEntries([FirstName, Surname, 'city', 'postalCode'].map((code) => [code, 'MOCK'])),
  };
}
