import type { Translate } from '../../../i18n/i18n';
import type { FormValue } from '../../../ui/frame/form/fields/FormField';
import type { FormStep, StepFrame } from '../../../ui/frame/form/steps/FormStep';
import { AgeHint } from '../edit/AgeHint';
import { ParentalControlToggle } from '../edit/ParentalControlToggle';
import { readYearOfBirth, validateYearOfBirth } from '../edit/profileRules';
import { guardAdults } from '../parental/guardAdults';
import type { NewProfileConfig } from './newProfileConfig';
import { useNewProfile } from './useNewProfile';
import { WizardPage } from './WizardPage';

interface Props {
  readonly config: NewProfileConfig;
  readonly frame: StepFrame;
}

/** For back offices that go by the viewer's age. */
export function createWizardBirthPageStep(config: NewProfileConfig, t: Translate): FormStep {
  return {
    fields: [
      {
        dataKey: 'birth_date',
        title: t('profileWizard.enterYearOfBirth'),
        maxLength: 4,
        inputProps: { placeholder: t('settings.edit.yearOfBirthPrompt'), inputMode: 'numeric', autoComplete: 'off' },
      },
    ],
    async check() {
      const fault = validateYearOfBirth(config.yearOfBirth, config.isPCEnabled === true);
      if (fault) throw fault;
      return true;
    },
    render: (frame) => <WizardBirthPage config={config} frame={frame} />,
  };
}

function WizardBirthPage({ config, frame }: Props) {
  const profile = useNewProfile(config);
  const keepYear = (dataKey: string, value: FormValue) => {
    frame.onValueChanged(dataKey, value);
    void profile.change('yearOfBirth', readYearOfBirth(String(value ?? '')));
  };
  return (
    <WizardPage frame={{ ...frame, onValueChanged: keepYear }}>
      <AgeHint yearOfBirth={profile.values.yearOfBirth} />
      <ParentalControlToggle {...profile} onChanged={async (isOn) => (isOn ? guardAdults() : undefined)} />
    </WizardPage>
  );
}
