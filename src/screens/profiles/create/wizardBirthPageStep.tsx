import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isMobile } from '../../../platform/flags';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import type { WizardElements, WizardStep } from '../../../ui/frame/wizard/WizardStep';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { LabeledTextInput } from '../../../ui/kit/textInput/LabeledTextInput';
import type { NewProfileConfig } from './newProfileConfig';
import { useConfigValue } from './newProfileConfig';
import { PinToggle } from './PinToggle';
import { validateYearOfBirth } from './profileRules';
import { WizardPage } from './WizardPage';

interface Props {
  readonly config: NewProfileConfig;
  readonly elements?: WizardElements;
}

const styles = createStyles({ hint: { textAlign: 'center' } });

/** For back offices that go by the viewer's age. */
export function createWizardBirthPageStep(config: NewProfileConfig): WizardStep {
  return {
    showStepper: true,
    embedElements: true,
    renderContent: (elements) => <WizardBirthPage config={config} elements={elements} />,
    async onConfirm() {
      const error = validateYearOfBirth(config.yearOfBirth, config.isPCEnabled === true);
      return { ok: !error, error };
    },
  };
}

function WizardBirthPage({ config, elements }: Props) {
  const { t } = useTranslation();
  const [initialValue] = useState(() => String(config.yearOfBirth || ''));
  const [yearOfBirth, setYearOfBirth] = useConfigValue(config, 'yearOfBirth');
  const [isPCEnabled, setIsPCEnabled] = useConfigValue(config, 'isPCEnabled');
  const isValid = yearOfBirth !== undefined && !validateYearOfBirth(yearOfBirth, true);
  return (
    <WizardPage elements={elements}>
      <LabeledTextInput
        testID="input_birth_date"
        label={t('profileWizard.enterYearOfBirth')}
        placeholder={t('settings.edit.yearOfBirthPrompt')}
        initialValue={initialValue}
        maxLength={4}
        autoFocus={isMobile}
        onChangeText={(text) => setYearOfBirth(text ? Number(text) : undefined)}
        inputProps={{ inputMode: 'numeric', autoComplete: 'off' }}
      />
      <ZorvanText testID="text_age_hint" style={styles.hint}>
        {t('profileWizard.profileAgeIs', { age: isValid ? new Date().getFullYear() - yearOfBirth : '–' })}
      </ZorvanText>
      <PinToggle
        config={config}
        title={t('settings.parentalControl.parentalControl')}
        message={t('profileWizard.parentalControlDescription')}
        value={isPCEnabled === true}
        onChange={setIsPCEnabled}
      />
    </WizardPage>
  );
}
