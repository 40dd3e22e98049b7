import { mw } from '../../../core/mw';
import type { RegistrationSubStep } from '../../../model/account/registration';
import { RegistrationFieldType } from '../../../model/account/registration';
import type { FormData } from '../../../ui/frame/form/fields/FormField';
import { isEmptyValue } from '../../../ui/frame/form/fields/rules';

/** In memory alone, and for the next viewer there are other services. */
const drafts = new WeakMap<object, FormData>();

/** What was typed into the form before it was left. */
export const getDraft = (): FormData | undefined => drafts.get(mw.customer);

/** Passwords are typed again. */
export function keepDraft(subSteps: readonly RegistrationSubStep[], data: FormData): void {
  const codes = subSteps
    .flatMap(({ fields }) => fields)
    .filter(({ code, type }) => type !== RegistrationFieldType.Password && !isEmptyValue(data[code]))
    .map(({ code }) => code);
  drafts.set(mw.customer, Object.fromEntries(codes.map((code) => [code, data[code]])));
}
