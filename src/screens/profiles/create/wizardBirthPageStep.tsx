import { serverNowMs } from '../../../core/serverClock';
import type { Translate } from '../../../i18n/i18n';
import { useTranslation } from '../../../i18n/useTranslation';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import type { FormValue } from '../../../ui/frame/form/fields/FormField';
import type { FormStep, StepFrame } from '../../../ui/frame/form/steps/FormStep';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import type { NewProfileConfig } from './newProfileConfig';
import { useConfigValue } from './newProfileConfig';
import { ParentalControlToggle } from './ParentalControlToggle';
import { validateYearOfBirth } from './profileRules';
import { WizardPage } from './WizardPage';

interface Props {
  readonly config: NewProfileConfig;
  readonly frame: StepFrame;
}

const styles = createStyles({ hint: { textAlign: 'center' } });

/** For back offices that go by the viewer's age. */
export function createWizardBirthPageStep(config: NewProfileConfig, t: Translate): FormStep {
  return {
    fields: [
      {
        dataKey: 'birth_date',
        title: t('profileWizard.enterYearOfBirth'),
        maxLength: 4,
        inputProps: { placeholder: t('settings.edit.yearOfBirthPrompt'), inputMode: 'numeric', autoComplete: 'off' },
        validator: () => validateYearOfBirth(config.yearOfBirth, config.isPCEnabled === true)?.message,
      },
    ],
    render: (frame) => <WizardBirthPage config={config} frame={frame} />,
  };
}

function WizardBirthPage({ config, frame }: Props) {
  const { t } = useTranslation();
  const [yearOfBirth, setYearOfBirth] = useConfigValue(config, 'yearOfBirth');
  const [isPCEnabled, setIsPCEnabled] = useConfigValue(config, 'isPCEnabled');
  const isValid = yearOfBirth !== undefined && !validateYearOfBirth(yearOfBirth, true);
  const keepYear = (dataKey: string, value: FormValue) => {
    frame.onValueChanged(dataKey, value);
    setYearOfBirth(value ? Number(value) : undefined);
  };
  return (
    <WizardPage frame={{ ...frame, onValueChanged: keepYear }}>
      <ZorvanText testID="text_age_hint" style={styles.hint}>
        {t('profileWizard.profileAgeIs', { age: isValid ? new Date(serverNowMs()).getFullYear() - yearOfBirth : '–' })}
      </ZorvanText>
      <ParentalControlToggle config={config} value={isPCEnabled === true} onChange={setIsPCEnabled} />
    </WizardPage>
  );
}
