import type { Translate } from '../../../i18n/i18n';
import type { FormStep } from '../../../ui/frame/form/steps/FormStep';
import { validateProfileName } from '../edit/profileRules';
import type { NewProfileConfig } from './newProfileConfig';
import { NAME_FIELD } from './newProfileConfig';
import { WizardPage } from './WizardPage';

export function createWizardNamePageStep(config: NewProfileConfig, t: Translate): FormStep {
  return {
    fields: [
      {
        dataKey: NAME_FIELD,
        title: t('profileWizard.enterName'),
        inputProps: { placeholder: t('settings.edit.namePrompt'), autoComplete: 'off', autoCapitalize: 'words' },
      },
    ],
    async check({ [NAME_FIELD]: name = '' }) {
      config.name = String(name).trim();
      const fault = validateProfileName(config.name, config.begunAs);
      if (fault) throw fault;
      return true;
    },
    render: (frame) => <WizardPage frame={frame} />,
  };
}
