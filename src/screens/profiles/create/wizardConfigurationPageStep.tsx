import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { PinProtectionLevel } from '../../../model/account/profile';
import type { FormStep, StepFrame } from '../../../ui/frame/form/steps/FormStep';
import { LanguageRows } from '../edit/LanguageRows';
import { PinRow } from '../edit/PinRow';
import { ProfileLockToggle } from '../edit/ProfileLockToggle';
import type { NewProfileConfig } from './newProfileConfig';
import { useNewProfile } from './useNewProfile';
import { WizardPage } from './WizardPage';

interface Props {
  readonly config: NewProfileConfig;
  readonly frame: StepFrame;
}

/** `submit` creates the profile. */
export function createWizardConfigurationPageStep(config: NewProfileConfig, submit: FormStep['submit']): FormStep {
  return {
    render: (frame) => <WizardConfigurationPage config={config} frame={frame} />,
    submit,
  };
}

function WizardConfigurationPage({ config, frame }: Props) {
  const { t } = useTranslation();
  const profile = useNewProfile(config);
  const { pinProtectionLevel, defaultProfilePin } = mw.configuration;
  return (
    <WizardPage frame={frame} nextLabel={t('common.submit')}>
      <LanguageRows {...profile} />
      {pinProtectionLevel === PinProtectionLevel.Profile && (
        <>
          {/* It begins with the operator's PIN, which the viewer may not know. One that was chosen stays secret. */}
          <PinRow
            values={profile.values}
            pin={config.pin === defaultProfilePin ? defaultProfilePin : undefined}
            onCreatePin={profile.onCreatePin}
          />
          <ProfileLockToggle {...profile} />
        </>
      )}
    </WizardPage>
  );
}
