import { isBigScreen } from '../../../platform/flags';
import type { ErrorRecord } from '../../kit/modal/describeError';
import { useWizard } from './useWizard';
import { WizardGrosso } from './WizardGrosso';
import { WizardPiccolo } from './WizardPiccolo';
import type { WizardStep } from './WizardStep';

interface Props {
  readonly testID: string;
  readonly title: string;
  readonly steps: readonly WizardStep[];
  /** The last step has been confirmed. */
  readonly onDone: () => void;
  /** Back was pressed at a step from which none leads back. */
  readonly onCancel: () => void;
  /** Of the row of circles, which may have fewer than there are steps. */
  readonly numberOfSteps?: number;
}

export interface WizardFormProps {
  readonly testID: string;
  readonly currentStep?: WizardStep;
  readonly stepIndex: number;
  readonly numberOfSteps: number;
  readonly title: string;
  readonly error?: ErrorRecord;
  readonly onErrorPopupClose: () => void;
  readonly onBackPress: () => void;
  readonly onForwardPress: () => void;
}

/** Leads through the steps of a form that fills the screen. */
export function Wizard({ testID, title, steps, onDone, onCancel, numberOfSteps = steps.length }: Props) {
  const wizard = useWizard({ steps, onDone, onCancel });
  const Form = isBigScreen ? WizardGrosso : WizardPiccolo;
  return <Form {...wizard} testID={testID} title={wizard.currentStep?.title ?? title} numberOfSteps={numberOfSteps} />;
}
