import type { ReactNode } from 'react';
import type { StyleProp } from '../../foundation/elements/style';

/** What the frame would otherwise draw itself, for a step that gives them their places. */
export interface WizardElements {
  /** Also of a step that doesn't ask for it. */
  readonly tracker: ReactNode;
  /** Big screens only: elsewhere both stand in the header. */
  readonly header?: ReactNode;
  readonly forwardButton?: ReactNode;
}

export interface WizardConfirmation {
  readonly ok: boolean;
  /** Why not. */
  readonly error?: unknown;
  /** Goes on in spite of the error, which is shown over the next step. */
  readonly moveForward?: boolean;
}

export interface WizardStep {
  /** Gets the elements only with `embedElements`. */
  readonly renderContent: (elements?: WizardElements) => ReactNode;
  /** The viewer wants to go on. */
  readonly onConfirm: () => Promise<WizardConfirmation>;
  /** In place of the wizard's; may be empty. */
  readonly title?: string;
  readonly showStepper?: boolean;
  readonly embedElements?: boolean;
  readonly forwardButtonText?: string;
  /** False once the steps before are done with: Back then leaves the wizard, on every device. */
  readonly showBackButton?: boolean;
  // Of the touch interface's header:
  readonly showForwardButton?: boolean;
  readonly mobileHeaderStyle?: StyleProp;
}
