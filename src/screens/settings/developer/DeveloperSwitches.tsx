import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen, isWeb } from '../../../platform/flags';
import { platformServices } from '../../../platform/platformServices';
import { DefaultPlayerLogLevel } from '../../../playback/DefaultPlayerLogLevel';
import { PlayerLogLevel } from '../../../playback/playerEvents';
import type { StoredSwitch } from '../../../services/developer/storedSwitches';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { WizardToggleSwitch } from '../../../ui/kit/controls/rows/WizardToggleSwitch';
import { useDeveloperMode } from './useDeveloperMode';

const TEXTS = {
  verboseLoggingEnabled: 'developerModeVerbose',
  playerVerboseLoggingEnabled: 'developerModePlayerLogs',
  framerateEnabled: 'framerate',
  overscanEnabled: 'overscan',
  profilersEnabled: 'profilers',
  pagoraComponentStackProfilerEnabled: 'pagoraComponentStackProfiler',
  navigationProfilerEnabled: 'navigationProfiler',
} as const satisfies { readonly [Name in StoredSwitch]?: string };

interface Props {
  readonly name: keyof typeof TEXTS;
  readonly disabled?: boolean;
}

function SwitchRow({ name, disabled }: Props) {
  const { t } = useTranslation();
  const { isOn, toggle } = useDeveloperMode();
  return (
    <WizardToggleSwitch
      title={t(`settings.${TEXTS[name]}.title`)}
      message={t(`settings.${TEXTS[name]}.message`)}
      value={isOn(name)}
      disabled={disabled}
      onPress={() => void toggle(name)}
    />
  );
}

/** Developer mode, with longer logs and what can be shown over all screens. */
export function DeveloperSwitches() {
  const { t } = useTranslation();
  const { isOn, toggle } = useDeveloperMode();
  return (
    <>
      <WizardToggleSwitch
        title={t('settings.developerMode')}
        value={isOn('enabled')}
        onPress={() => void toggle('enabled')}
      />
      {isOn('enabled') && (
        <>
          {isWeb ? (
            <SwitchRow name="playerVerboseLoggingEnabled" disabled={DefaultPlayerLogLevel === PlayerLogLevel.Debug} />
          ) : (
            <SwitchRow name="verboseLoggingEnabled" />
          )}
          <SwitchRow name="framerateEnabled" />
          {isBigScreen && <SwitchRow name="overscanEnabled" />}
        </>
      )}
    </>
  );
}

/** For developer mode only. */
export function ProfilerSwitches() {
  const { t } = useTranslation();
  const { isOn, isProfilingScripts, toggleScriptProfiling } = useDeveloperMode();
  const isProfiling = isOn('profilersEnabled');
  const { data: canProfileScripts } = useAsyncRequest(
    async () => Boolean(await platformServices.scriptEngine?.loadProfiler?.()),
    [],
    { enabled: isProfiling },
  );
  return (
    <>
      <SwitchRow name="profilersEnabled" />
      {isProfiling && (
        <>
          <SwitchRow name="pagoraComponentStackProfilerEnabled" />
          <SwitchRow name="navigationProfilerEnabled" />
          {canProfileScripts && (
            <WizardToggleSwitch
              title={t('settings.profileJS.title')}
              message={t('settings.profileJS.message')}
              value={isProfilingScripts()}
              onPress={() => void toggleScriptProfiling()}
            />
          )}
        </>
      )}
    </>
  );
}
