import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import { defaultLogLevel, Log, LogLevel } from '../../core/log';
import { mw } from '../../core/mw';
import { asyncStorage, booleanToString, stringToBoolean } from '../../platform/asyncStorage';
import { isLocalLogSharingServerSupported } from '../../platform/capabilities';
import { isApple } from '../../platform/flags';
import { setLimitPerLogEnabled } from '../../platform/logs';
import { platformServices } from '../../platform/platformServices';
import { DefaultPlayerLogLevel } from '../../playback/DefaultPlayerLogLevel';
import { PlayerLogLevel } from '../../playback/playerEvents';
import { DeveloperInfoKey } from '../system/DeveloperInfoKey';
import { developerInfo } from '../system/developerInfo';
import type { DeveloperModeEvents } from './developerModeEvents';
import { DeveloperModeEvent } from './developerModeEvents';

const TAG = 'DeveloperMode';

const STORAGE_KEYS = {
  enabled: 'developerModeOn',
  verboseLoggingEnabled: 'verboseLoggingOn',
  playerVerboseLoggingEnabled: 'playerVerboseLoggingOn',
  profilersEnabled: 'profilersEnabled',
  pagoraComponentStackProfilerEnabled: 'pagoraComponentStackProfilerEnabled',
  navigationProfilerEnabled: 'navigationProfilerEnabled',
};

type StoredSwitch = keyof typeof STORAGE_KEYS;

const STORED_SWITCHES = Object.keys(STORAGE_KEYS) as StoredSwitch[];

/** Switches for finding a fault on a viewer's device. All but the script profiler's outlast a restart. */
export class DeveloperMode extends EventEmitter<DeveloperModeEvents> {
  private readonly switches: { [Name in StoredSwitch]?: boolean } = {};
  private isProfilingJs = false;
  private isSharingLogs = false;

  /** Raises the log level and shows the overlay. */
  get enabled(): boolean {
    return this.isOn('enabled');
  }

  /** Long log entries are not cut. */
  get verboseLoggingEnabled(): boolean {
    return this.isOn('verboseLoggingEnabled');
  }

  get playerVerboseLoggingEnabled(): boolean {
    return this.isOn('playerVerboseLoggingEnabled');
  }

  get profilersEnabled(): boolean {
    return this.isOn('profilersEnabled');
  }

  get pagoraComponentStackProfilerEnabled(): boolean {
    return this.isOn('pagoraComponentStackProfilerEnabled');
  }

  get navigationProfilerEnabled(): boolean {
    return this.isOn('navigationProfilerEnabled');
  }

  get jsProfilingEnabled(): boolean {
    return this.isProfilingJs;
  }

  /** Never rejects. */
  async init(): Promise<void> {
    await Promise.all(STORED_SWITCHES.map((name) => this.load(name)));
    const loaded = STORED_SWITCHES.flatMap((name) => [`${name}=`, this.isOn(name)]);
    Log.info(TAG, 'Developer settings loaded from local storage:', ...loaded);
    if (isApple && (await isEnabledInSystemSettings())) {
      this.switches.enabled = true;
      Log.info(TAG, 'Developer settings retrieved from system app settings:', 'enabled=', true);
      if (isLocalLogSharingServerSupported) await this.startSharingLogs();
    }
    this.applyLogLimit();
    this.applyLogLevel();
    this.applyPlayerLogLevel();
    this.updateOverlay();
  }

  /** Switching it off also switches off the other stored switches. */
  async setEnabled(isOn: boolean): Promise<void> {
    if (isOn === this.enabled) return;
    if (!isOn) {
      await Promise.all([
        this.setVerboseLoggingEnabled(false),
        this.setPlayerVerboseLoggingEnabled(false),
        this.setProfilersEnabled(false),
        this.setPagoraComponentStackProfilerEnabled(false),
        this.setNavigationProfilerEnabled(false),
        this.stopSharingLogs(),
      ]);
    }
    await this.set('enabled', isOn, () => this.applyLogLevel());
  }

  setVerboseLoggingEnabled(isOn: boolean): Promise<void> {
    return this.set('verboseLoggingEnabled', isOn, () => this.applyLogLimit());
  }

  setPlayerVerboseLoggingEnabled(isOn: boolean): Promise<void> {
    return this.set('playerVerboseLoggingEnabled', isOn, () => this.applyPlayerLogLevel());
  }

  setProfilersEnabled(isOn: boolean): Promise<void> {
    return this.set('profilersEnabled', isOn);
  }

  setPagoraComponentStackProfilerEnabled(isOn: boolean): Promise<void> {
    return this.set('pagoraComponentStackProfilerEnabled', isOn);
  }

  setNavigationProfilerEnabled(isOn: boolean): Promise<void> {
    return this.set('navigationProfilerEnabled', isOn);
  }

  /** Switching it off resolves when the profile is saved. Where no recording can start, it rejects and stays off. */
  async setJSProfilingEnabled(isOn: boolean): Promise<void> {
    if (isOn === this.isProfilingJs) return;
    const profiler = platformServices.scriptEngine?.profiler;
    if (!profiler) throw notSupported('Profiling the scripts');
    this.isProfilingJs = isOn;
    try {
      await (isOn ? profiler.start() : profiler.stopAndSave());
    } catch (error) {
      this.isProfilingJs = false;
      throw error;
    } finally {
      showSwitch(DeveloperInfoKey.ProfilingJs, this.isProfilingJs);
      this.notify(DeveloperModeEvent.Change);
    }
  }

  private isOn(name: StoredSwitch): boolean {
    return this.switches[name] === true;
  }

  private async load(name: StoredSwitch): Promise<void> {
    const key = STORAGE_KEYS[name];
    const text = await asyncStorage.getVolatileItem(key).catch((error) => {
      Log.error(TAG, `Failed to load ${key} from storage - got error`, error);
    });
    const isOnByDefault = name === 'playerVerboseLoggingEnabled' && mw.players.getLogLevel() === PlayerLogLevel.Debug;
    this.switches[name] = text ? stringToBoolean(text) : isOnByDefault;
  }

  /** `apply` is for the switches that change the log, which are also the ones that the overlay shows. */
  private async set(name: StoredSwitch, isOn: boolean, apply?: () => void): Promise<void> {
    if (isOn === this.isOn(name)) return;
    this.switches[name] = isOn;
    const key = STORAGE_KEYS[name];
    await asyncStorage.setVolatileItem(key, booleanToString(isOn)).catch((error) => {
      Log.error(TAG, `Failed to save ${key} into storage - got error`, error);
    });
    if (apply) {
      apply();
      this.updateOverlay();
    }
    this.notify(DeveloperModeEvent.Change);
  }

  private applyLogLevel(): void {
    Log.setLogLevel(this.enabled ? LogLevel.DEBUG : defaultLogLevel);
  }

  private applyLogLimit(): void {
    setLimitPerLogEnabled(!this.verboseLoggingEnabled);
  }

  private applyPlayerLogLevel(): void {
    mw.players.setLogLevel(this.playerVerboseLoggingEnabled ? PlayerLogLevel.Debug : DefaultPlayerLogLevel);
  }

  private updateOverlay(): void {
    if (this.enabled) developerInfo.enable();
    else developerInfo.disable();
    showSwitch(STORAGE_KEYS.verboseLoggingEnabled, this.verboseLoggingEnabled);
    showSwitch(STORAGE_KEYS.playerVerboseLoggingEnabled, this.playerVerboseLoggingEnabled);
  }

  private async startSharingLogs(): Promise<void> {
    try {
      developerInfo.addEntry(DeveloperInfoKey.LogSharingServer, await mw.system.startLogSharingServer());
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
    await mw.system.stopLogSharingServer().catch((error) => Log.error(TAG, 'The log server was not stopped', error));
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

export const developerMode = new DeveloperMode();
