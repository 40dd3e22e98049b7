import { mw } from '../../../core/mw';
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

/** None where there is nothing to choose. */
export function createWizardConfigurationPageSteps(
  config: NewProfileConfig,
  uiLanguages: readonly string[],
): FormStep[] {
  const { pinProtectionLevel, audioLanguages, subtitlesLanguages } = mw.configuration;
  const hasLanguages = [uiLanguages, audioLanguages, subtitlesLanguages].some(({ length }) => length > 1);
  if (pinProtectionLevel !== PinProtectionLevel.Profile && !hasLanguages) return [];
  return [{ render: (frame) => <WizardConfigurationPage config={config} frame={frame} /> }];
}

function WizardConfigurationPage({ config, frame }: Props) {
  const profile = useNewProfile(config);
  const { pinProtectionLevel, defaultProfilePin } = mw.configuration;
  return (
    <WizardPage frame={frame}>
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
      <LanguageRows {...profile} />
    </WizardPage>
  );
}
