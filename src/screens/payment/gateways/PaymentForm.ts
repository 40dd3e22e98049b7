import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import type { PaymentTask } from '../../../services/payment/PaymentTask';

/** What the form of every payment provider is given, and what it tells the frame around it. */
export interface PaymentFormProps {
  readonly task: PaymentTask;
  /** The focus begins at the buttons around the form. */
  readonly leavesFocus?: boolean;
  /** The viewer can enter something now. */
  readonly onReady: (handle: PaymentFormHandle) => void;
  readonly onValidityChange: (isValid: boolean) => void;
  readonly onStateChange: (state: PaymentFormState) => void;
  /** On a big screen the keys have come out of the provider's fields. */
  readonly onLeave: () => void;
}

/** What a provider's dialog for a new card is given, which nothing is bought with yet. */
export interface AddCardPopupProps {
  /** It pays for the viewer's subscription from then on. */
  readonly isChange?: boolean;
  readonly onSuccess: (card: CustomerPaymentMethod) => void;
  readonly onError: (error: unknown) => void;
  readonly onCancel: () => void;
}

export interface PaymentFormHandle {
  /** Begins the payment; a second call while it runs does nothing. Its end is told to the task. */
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

interface FormConditions {
  readonly state: PaymentFormState;
  readonly isReady: boolean;
  readonly isValid: boolean;
}

/** What the viewer can do beside the form. Back does what the cancel button does, and nothing while that is disabled. */
export function getFrameButtons({ state, isReady, isValid }: FormConditions) {
  const isIdle = state === PaymentFormState.Idle;
  const isCodeShown = state === PaymentFormState.CancellableAuthentication;
  return {
    hasConfirm: !isCodeShown,
    canConfirm: isIdle && isReady && isValid,
    canCancel: isIdle || isCodeShown,
  };
}
