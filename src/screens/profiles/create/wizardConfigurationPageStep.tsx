import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { PinProtectionLevel, PinState } from '../../../model/account/profile';
import { useLanguageNames } from '../../../ui/foundation/text/useLanguageNames';
import type { FormStep, StepFrame } from '../../../ui/frame/form/steps/FormStep';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';
import type { NewProfileConfig } from './newProfileConfig';
import { useConfigValue } from './newProfileConfig';
import { PinToggle } from './PinToggle';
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
  const nameLanguage = useLanguageNames();
  const { pinProtectionLevel, uiLanguages, audioLanguages, subtitlesLanguages } = mw.configuration;
  const [pinState, setPinState] = useConfigValue(config, 'pinState');
  const [uiLanguage = 'en', setUILanguage] = useConfigValue(config, 'uiLanguage');
  const [audioLanguage = 'auto', setAudioLanguage] = useConfigValue(config, 'audioLanguage');
  const [subtitleLanguage = 'off', setSubtitleLanguage] = useConfigValue(config, 'subtitleLanguage');
  const nameTrack = (language: string) => {
    if (language === 'auto') return t('settings.originalLanguage');
    return language === 'off' ? t('settings.noSubtitles') : nameLanguage(language);
  };
  return (
    <WizardPage frame={frame}>
      <ChoiceRow
        title={t('settings.interface')}
        value={uiLanguage}
        options={uiLanguages}
        nameOption={nameLanguage}
        onChange={setUILanguage}
      />
      <ChoiceRow
        title={t('settings.audio')}
        value={audioLanguage}
        options={['auto', ...audioLanguages]}
        nameOption={nameTrack}
        onChange={setAudioLanguage}
      />
      <ChoiceRow
        title={t('settings.subtitles')}
        value={subtitleLanguage}
        options={['off', ...subtitlesLanguages]}
        nameOption={nameTrack}
        onChange={setSubtitleLanguage}
      />
      {pinProtectionLevel === PinProtectionLevel.Profile && (
        <PinToggle
          config={config}
          title={t('settings.protectProfile')}
          message={t('settings.protectProfileDetails')}
          value={pinState === PinState.ProfilePinRequired}
          onChange={(isOn) => setPinState(isOn ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired)}
        />
      )}
    </WizardPage>
  );
}
