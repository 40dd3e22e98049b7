import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { FormStep, StepFrame } from '../../../ui/frame/form/steps/FormStep';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';
import { ToggleRow } from '../../../ui/kit/controls/rows/ToggleRow';
import type { NewProfileConfig } from './newProfileConfig';
import { useConfigValue } from './newProfileConfig';
import { ParentalControlToggle } from './ParentalControlToggle';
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
  const { t } = useTranslation();
  const systems = PCPolicy.getInstance().supportedRatingConfigurations;
  const [isPCEnabled = false, setIsPCEnabled] = useConfigValue(config, 'isPCEnabled');
  const [pcRatings = {}, setPCRatings] = useConfigValue(config, 'pcRatings');
  const [protectAdultContent = false, setProtectAdultContent] = useConfigValue(config, 'protectAdultContent');
  const [showAdultContent = false, setShowAdultContent] = useConfigValue(config, 'showAdultContent');

  const toggleParentalControl = (isOn: boolean) => {
    setIsPCEnabled(isOn);
    // Without a limit it would block nothing. A parent sees the strictest, and raises it.
    const strictest = systems.map(({ authority, ratings }) => [authority, ratings[0] ?? '']);
    if (isOn) setPCRatings({ ...Object.fromEntries(strictest), ...pcRatings });
  };
  return (
    <WizardPage frame={frame}>
      <ParentalControlToggle config={config} value={isPCEnabled} onChange={toggleParentalControl} />
      {mw.configuration.enabledProtectAdultContentToggle && (
        <ToggleRow
          title={t('settings.parentalControl.protectAdultContent')}
          value={protectAdultContent}
          disabled={isPCEnabled}
          onPress={() => setProtectAdultContent(!protectAdultContent)}
        />
      )}
      {systems.map(({ authority, ratings }) => (
        <ChoiceRow
          key={authority}
          title={t('settings.parentalControl.authorityDescription', { authority })}
          value={pcRatings[authority] ?? ''}
          options={ratings}
          nameOption={(rating) => {
            if (!rating) return t('settings.parentalControl.select');
            // What everybody may see is the strictest limit. Named like the others, "All" would read like none.
            return t(`profileWizard.${rating === ratings[0] ? 'limitStrictest' : 'limit'}`, { rating });
          }}
          disabled={!isPCEnabled}
          onChange={(rating) => setPCRatings({ ...pcRatings, [authority]: rating })}
        />
      ))}
      <UnratedRow
        config={config}
        property="blockUnratedEvents"
        title={t('settings.parentalControl.unratedTvShows')}
        disabled={!isPCEnabled}
      />
      <UnratedRow
        config={config}
        property="blockUnratedMovies"
        title={t('settings.parentalControl.unratedMovies')}
        disabled={!isPCEnabled}
      />
      <ToggleRow
        title={t('settings.parentalControl.allowAdultContent')}
        value={showAdultContent}
        disabled={!isPCEnabled}
        onPress={() => setShowAdultContent(!showAdultContent)}
      />
    </WizardPage>
  );
}

interface UnratedRowProps {
  readonly config: NewProfileConfig;
  readonly property: 'blockUnratedEvents' | 'blockUnratedMovies';
  readonly title: string;
  readonly disabled: boolean;
}

const ANSWERS = ['allow', 'requestPin'] as const;

/** What carries no rating is either open or locked as a whole. */
function UnratedRow({ config, property, ...row }: UnratedRowProps) {
  const { t } = useTranslation();
  const [isBlocked = false, setIsBlocked] = useConfigValue(config, property);
  return (
    <ChoiceRow
      {...row}
      value={ANSWERS[isBlocked ? 1 : 0]}
      options={ANSWERS}
      nameOption={(answer) => t(`settings.parentalControl.${answer === 'allow' ? 'allow' : 'requestPin'}`)}
      onChange={(answer) => setIsBlocked(answer === 'requestPin')}
    />
  );
}
