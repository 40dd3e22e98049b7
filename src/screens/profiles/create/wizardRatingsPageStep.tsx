import type { FormStep, StepFrame } from '../../../ui/frame/form/steps/FormStep';
import { ParentalRows } from '../edit/ParentalRows';
import type { NewProfileConfig } from './newProfileConfig';
import { useNewProfile } from './useNewProfile';
import { WizardPage } from './WizardPage';

interface Props {
  readonly config: NewProfileConfig;
  readonly frame: StepFrame;
}

/** For back offices that go by the ratings of what is watched. */
export function createWizardRatingsPageStep(config: NewProfileConfig): FormStep {
  return {
    render: (frame) => <WizardRatingsPage config={config} frame={frame} />,
  };
}

function WizardRatingsPage({ config, frame }: Props) {
  return (
    <WizardPage frame={frame}>
      <ParentalRows {...useNewProfile(config)} wording="overlay" />
    </WizardPage>
  );
}
