/*
 * Shows up to two extras for testers, each behind an environment flag of its own and each imported
 * dynamically. A chosen account goes straight to onSubmit, while the payment choice gets no props
 * and reports nothing here.
 */
import type { PasswordCredentials } from '../../../backoffice/core/sso/credentials';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { environment } from '../../../platform/environment';
import { KnownVarsValues } from '../../../platform/KnownVarsValues';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';

const FillCredentials = zorvanExtra(async () => {
  // Both load side by side, but the component is handed over only when the texts have arrived too.
  const [chunk] = await Promise.all([import('./FillCredentials'), loadAllTexts()]);
  return chunk.FillCredentials;
});

const PaymentMethodSelect = zorvanExtra(async () => {
  const [chunk] = await Promise.all([import('../../settings/developer/PaymentMethodSelect'), loadAllTexts()]);
  return chunk.PaymentMethodSelect;
});

/** In a build for testers, who sign in many times a day, and try one payment provider after the other. */
export function TesterChoices({ onSubmit }: { readonly onSubmit: (credentials: PasswordCredentials) => void }) {
  return (
    <>
      {environment.getBoolean(KnownVarsValues.FillCredentials) && <FillCredentials onPress={onSubmit} />}
      {environment.getBoolean(KnownVarsValues.SelectablePaymentMethod) && <PaymentMethodSelect />}
    </>
  );
}
