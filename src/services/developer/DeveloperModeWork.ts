import { notSupported } from '../../core/errors';
import { defaultLogLevel, Log, LogLevel } from '../../core/log';
import { mw } from '../../core/mw';
import { asyncStorage, booleanToString } from '../../platform/asyncStorage';
import { isLocalLogSharingServerSupported } from '../../platform/capabilities';
import { isApple } from '../../platform/flags';
import { setLimitPerLogEnabled } from '../../platform/logSharing';
import { platformServices } from '../../platform/platformServices';
import { DefaultPlayerLogLevel } from '../../playback/DefaultPlayerLogLevel';
import { PlayerLogLevel } from '../../playback/playerEvents';
import { DeveloperInfoKey } from '../system/DeveloperInfoKey';
import { developerInfo } from '../system/developerInfo';
import { startLogSharingServer, stopLogSharingServer } from '../system/logSharingServer';
import type { DeveloperMode } from './developerMode';
import { DeveloperModeEvent } from './developerModeEvents';
import { PageProfiler } from './PageProfiler';
import type { StoredSwitch } from './storedSwitches';
import { STORAGE_KEYS, STORED_SWITCHES } from './storedSwitches';

const TAG = 'DeveloperMode';

const ALL_BUT_THE_MODE = STORED_SWITCHES.filter((name) => name !== 'enabled');

/** What each switch does beyond being read. The overlay shows those that have an entry here. */
const EFFECTS: { readonly [Name in StoredSwitch]?: (isOn: boolean) => void } = {
  enabled: (isOn) => Log.setLogLevel(isOn ? LogLevel.DEBUG : defaultLogLevel),
  // Long log entries are not cut.
  verboseLoggingEnabled: (isOn) => setLimitPerLogEnabled(!isOn),
  playerVerboseLoggingEnabled: (isOn) => mw.players.setLogLevel(isOn ? PlayerLogLevel.Debug : DefaultPlayerLogLevel),
};

export class DeveloperModeWork {
  private isProfilingJs = false;
  private isSharingLogs = false;

  constructor(private readonly mode: DeveloperMode) {
    mode.pageProfiler = new PageProfiler(mode);
  }

  get jsProfilingEnabled(): boolean {
    return this.isProfilingJs;
  }

  /** Does what was stored. */
  async start(): Promise<void> {
    const { mode } = this;
    Log.info(TAG, 'Developer settings loaded from local storage:', ...mode.switches);
    if (isApple && (await isEnabledInSystemSettings())) {
      mode.switches.add('enabled');
      Log.info(TAG, 'Developer settings retrieved from system app settings:', 'enabled=', true);
      if (isLocalLogSharingServerSupported) await this.startSharingLogs();
    }
    for (const name of Object.keys(EFFECTS) as StoredSwitch[]) EFFECTS[name]?.(mode.isOn(name));
    this.updateOverlay();
  }

  /** Switching the mode off also switches off the others. */
  async set(name: StoredSwitch, isOn: boolean): Promise<void> {
    const { mode } = this;
    if (isOn === mode.isOn(name)) return;
    if (name === 'enabled' && !isOn) {
      await Promise.all([...ALL_BUT_THE_MODE.map((other) => this.set(other, false)), this.stopSharingLogs()]);
    }
    if (isOn) mode.switches.add(name);
    else mode.switches.delete(name);
    const key = STORAGE_KEYS[name];
    await asyncStorage.setVolatileItem(key, booleanToString(isOn)).catch((error) => {
      Log.error(TAG, `Failed to save ${key} into storage - got error`, error);
    });
    EFFECTS[name]?.(isOn);
    if (EFFECTS[name]) this.updateOverlay();
    mode.notify(DeveloperModeEvent.Change);
  }

  /** Switching it off resolves when the profile is saved. Where no recording can start, it rejects and stays off. */
  async setJSProfilingEnabled(isOn: boolean): Promise<void> {
    if (isOn === this.isProfilingJs) return;
    const profiler = await platformServices.scriptEngine?.loadProfiler?.();
    if (!profiler) throw notSupported('Profiling the scripts');
    this.isProfilingJs = isOn;
    try {
      await (isOn ? profiler.start() : profiler.stopAndSave());
    } catch (error) {
      this.isProfilingJs = false;
      throw error;
    } finally {
      showSwitch(DeveloperInfoKey.ProfilingJs, this.isProfilingJs);
      this.mode.notify(DeveloperModeEvent.Change);
    }
  }

  private updateOverlay(): void {
    const { mode } = this;
    if (mode.isOn('enabled')) developerInfo.enable();
    else developerInfo.disable();
    for (const name of ['verboseLoggingEnabled', 'playerVerboseLoggingEnabled'] as const) {
      showSwitch(STORAGE_KEYS[name], mode.isOn(name));
    }
  }

  private async startSharingLogs(): Promise<void> {
    try {
      developerInfo.addEntry(DeveloperInfoKey.LogSharingServer, await startLogSharingServer());
      this.isSharingLogs = true;
    } catch (error) {
      developerInfo.addEntry(DeveloperInfoKey.LogSharingServer, `error: ${error}`);
    }
  }

  /** The server asks for no password, so it must not outlive the mode. */
  private async stopSharingLogs(): Promise<void> {
    if (!this.isSharingLogs) return;
    this.isSharingLogs = false;
    developerInfo.removeEntry(DeveloperInfoKey.LogSharingServer);
    await stopLogSharingServer().catch((error) => Log.error(TAG, 'The log server was not stopped', error));
  }
}

async function isEnabledInSystemSettings(): Promise<boolean> {
  try {
    return (await platformServices.appSettings?.shouldEnableDeveloperModeOnStart()) === true;
  } catch (error) {
    Log.error(TAG, 'Failed to retrieved developer settings from system app settings', error);
    return false;
  }
}

function showSwitch(key: string, isOn: boolean): void {
  if (isOn) developerInfo.addEntry(key, 'true');
  else developerInfo.removeEntry(key);
}
