import { useTranslation } from '../../../i18n/useTranslation';
import { isMobile } from '../../../platform/flags';
import type { WizardElements, WizardStep } from '../../../ui/frame/wizard/WizardStep';
import { LabeledTextInput } from '../../../ui/kit/textInput/LabeledTextInput';
import type { NewProfileConfig } from './newProfileConfig';
import { validateProfileName } from './profileRules';
import { WizardPage } from './WizardPage';

interface Props {
  readonly config: NewProfileConfig;
  readonly elements?: WizardElements;
}

export function createWizardNamePageStep(config: NewProfileConfig): WizardStep {
  return {
    showStepper: true,
    embedElements: true,
    renderContent: (elements) => <WizardNamePage config={config} elements={elements} />,
    async onConfirm() {
      const error = validateProfileName(config.name);
      return { ok: !error, error };
    },
  };
}

function WizardNamePage({ config, elements }: Props) {
  const { t } = useTranslation();
  const keepName = (text: string) => {
    config.name = text.trim();
  };
  return (
    <WizardPage elements={elements}>
      <LabeledTextInput
        testID="input_new_profile_name"
        label={t('profileWizard.enterName')}
        placeholder={t('settings.edit.namePrompt')}
        initialValue={config.name}
        autoFocus={isMobile}
        onChangeText={keepName}
        inputProps={{ autoComplete: 'off', autoCapitalize: 'words' }}
      />
    </WizardPage>
  );
}
