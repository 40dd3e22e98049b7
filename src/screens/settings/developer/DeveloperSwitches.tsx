import type { TextKey } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen, isWeb } from '../../../platform/flags';
import { platformServices } from '../../../platform/platformServices';
import { DefaultPlayerLogLevel } from '../../../playback/DefaultPlayerLogLevel';
import { PlayerLogLevel } from '../../../playback/playerEvents';
import type { StoredSwitch } from '../../../services/developer/storedSwitches';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { ToggleRow } from '../../../ui/kit/controls/rows/ToggleRow';
import { useDeveloperMode } from './useDeveloperMode';

interface Row {
  readonly name: StoredSwitch;
  readonly title: TextKey;
  readonly message?: TextKey;
  readonly disabled?: boolean;
}

const LOGS: Row = isWeb
  ? {
      name: 'playerVerboseLoggingEnabled',
      title: 'settings.developerModePlayerLogs.title',
      message: 'settings.developerModePlayerLogs.message',
      disabled: DefaultPlayerLogLevel === PlayerLogLevel.Debug,
    }
  : {
      name: 'verboseLoggingEnabled',
      title: 'settings.developerModeVerbose.title',
      message: 'settings.developerModeVerbose.message',
    };

const FRAMERATE: Row = {
  name: 'framerateEnabled',
  title: 'settings.framerate.title',
  message: 'settings.framerate.message',
};

const OVERSCAN: Row = {
  name: 'overscanEnabled',
  title: 'settings.overscan.title',
  message: 'settings.overscan.message',
};

const PROFILING: Row = {
  name: 'profilersEnabled',
  title: 'settings.profilers.title',
  message: 'settings.profilers.message',
};

/** What developer mode brings along. Only televisions cut off edges. */
const FURTHER_ROWS = [LOGS, FRAMERATE, ...(isBigScreen ? [OVERSCAN] : []), PROFILING];

const PROFILERS: readonly Row[] = [
  {
    name: 'pagoraComponentStackProfilerEnabled',
    title: 'settings.pagoraComponentStackProfiler.title',
    message: 'settings.pagoraComponentStackProfiler.message',
  },
  {
    name: 'navigationProfilerEnabled',
    title: 'settings.navigationProfiler.title',
    message: 'settings.navigationProfiler.message',
  },
];

/** Developer mode, and what it brings along: logs and profilers. */
export function DeveloperSwitches() {
  const { t } = useTranslation();
  const { isOn, toggle, isProfilingScripts, toggleScriptProfiling } = useDeveloperMode();
  const isProfiling = isOn('enabled') && isOn('profilersEnabled');
  const { data: canProfileScripts } = useAsyncRequest(
    async () => Boolean(await platformServices.scriptEngine?.loadProfiler?.()),
    [],
    { enabled: isProfiling },
  );
  const rows: readonly Row[] = [
    { name: 'enabled', title: 'settings.developerMode' },
    ...(isOn('enabled') ? FURTHER_ROWS : []),
    ...(isProfiling ? PROFILERS : []),
  ];
  return (
    <>
      {rows.map(({ name, title, message, disabled }) => (
        <ToggleRow
          key={name}
          title={t(title)}
          message={message && t(message)}
          value={isOn(name)}
          disabled={disabled}
          onPress={() => void toggle(name)}
        />
      ))}
      {isProfiling && canProfileScripts && (
        <ToggleRow
          title={t('settings.profileJS.title')}
          message={t('settings.profileJS.message')}
          value={isProfilingScripts()}
          onPress={() => void toggleScriptProfiling()}
        />
      )}
    </>
  );
}
