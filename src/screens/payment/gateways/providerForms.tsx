import type { ComponentType } from 'react';
import type { PaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentSystem } from '../../../model/commerce/paymentTypes';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { Spinner } from '../../../ui/kit/Spinner';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import type { AddCardPopupProps, PaymentFormProps } from './PaymentForm';

interface ProviderForms {
  /** Takes a payment. */
  readonly Payment: ComponentType<PaymentFormProps> | undefined;
  /** Stores a card without one. */
  readonly NewCard: ComponentType<AddCardPopupProps> | undefined;
}

const StripeForm = zorvanLazy(async () => (await import('./StripeForm')).StripeForm, <Spinner />);
const YunoForm = zorvanLazy(async () => (await import('./YunoForm')).YunoForm, <Spinner />);
const AdyenForm = zorvanLazy(async () => (await import('./AdyenForm')).AdyenForm, <Spinner />);

const HypAddCardPopup = zorvanLazy(
  async () => (await import('./HypAddCardPopup')).HypAddCardPopup,
  <FullscreenActivityIndicator visible />,
);

const YunoAddCardPopup = zorvanLazy(
  async () => (await import('./YunoAddCardPopup')).YunoAddCardPopup,
  <FullscreenActivityIndicator visible />,
);

const FORMS: Readonly<Record<PaymentSystem, ProviderForms>> = {
  // A card is added on the provider's page, for which the viewer leaves the application.
  [PaymentSystem.Stripe]: { Payment: StripeForm, NewCard: undefined },
  [PaymentSystem.Adyen]: { Payment: AdyenForm, NewCard: undefined },
  // It charges only what it keeps already.
  [PaymentSystem.Hyp]: { Payment: undefined, NewCard: HypAddCardPopup },
  [PaymentSystem.Yuno]: { Payment: YunoForm, NewCard: YunoAddCardPopup },
  // Paid at a till.
  [PaymentSystem.SpinPro]: { Payment: undefined, NewCard: undefined },
};

/** The methods without a payment provider have none. */
export function getProviderForms(method: PaymentMethod | undefined): Partial<ProviderForms> {
  return method?.paymentSystem ? FORMS[method.paymentSystem] : {};
}
