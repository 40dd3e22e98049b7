import { loadAllTexts } from '../../i18n/translationLoader';
import { environment } from '../../platform/environment';
import { KnownVarsValues } from '../../platform/KnownVarsValues';
import { zorvanExtra } from '../../ui/kit/zorvanExtra';

const PaymentMethodSelect = zorvanExtra(async () => {
  const [chunk] = await Promise.all([import('../settings/developer/PaymentMethodSelect'), loadAllTexts()]);
  return chunk.PaymentMethodSelect;
});

/** In a build for testers, who try the purchase of a new account with one payment provider after the other. */
export function PaymentMethodChoice() {
  return environment.getBoolean(KnownVarsValues.SelectablePaymentMethod) && <PaymentMethodSelect />;
}
