import type { PaymentObject } from '../../../model/commerce/PaymentObject';
import type { Money, ProviderData } from '../../../model/commerce/paymentTypes';

/**
 * What the form of every payment provider is given, and what it calls back. It knows nothing of orders or subscriptions:
 * whoever shows it says how a payment begins.
 */
export interface PaymentFormProps {
  readonly amount: Money;
  /** For a provider that leads the viewer to another page; "" outside a browser. */
  readonly returnUrl: string;
  /** Asked once for each `confirm`. Some providers need what the viewer has entered for it. */
  readonly startPayment: (entered?: ProviderData) => Promise<PaymentObject>;
  /** The viewer can enter something now. */
  readonly onReady: (handle: PaymentFormHandle) => void;
  readonly onValidityChange: (isValid: boolean) => void;
  readonly onSuccess: (payment: PaymentObject) => void;
  /** With a `RejectedPaymentError` the form itself tells the viewer why; anything else is left to its host. */
  readonly onFailure: (error: unknown) => void;
}

export interface PaymentFormHandle {
  /** Begins the payment; a second call while it runs does nothing. Its end is told by `onSuccess` or `onFailure`. */
  confirm(): void;
}

export enum PaymentFormState {
  Idle = 'Idle',
  Loading = 'Loading',
  /** The viewer confirms the payment with the bank. */
  Authentication = 'Authentication',
  /** The same, for a payment that can still be given up. */
  CancellableAuthentication = 'CancellableAuthentication',
  Success = 'Success',
  Error = 'Error',
}

export function isFormWaitingForUserAction(state: PaymentFormState): boolean {
  const { Idle, Authentication, CancellableAuthentication } = PaymentFormState;
  return [Idle, Authentication, CancellableAuthentication].includes(state);
}

/** What Yuno's form does once the means of payment that it made is stored. */
export enum YunoPaymentAction {
  None = 0,
  ContinuePayment = 1,
}
