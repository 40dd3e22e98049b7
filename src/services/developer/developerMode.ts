import { EventEmitter } from '../../core/EventEmitter';
import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { asyncStorage, stringToBoolean } from '../../platform/asyncStorage';
import { isApple } from '../../platform/flags';
import { removeLogs } from '../../platform/logs';
import { DefaultPlayerLogLevel } from '../../playback/DefaultPlayerLogLevel';
import { PlayerLogLevel } from '../../playback/playerEvents';
import type { DeveloperModeEvents } from './developerModeEvents';
import type { PageProfiler } from './PageProfiler';
import type { StoredSwitch } from './storedSwitches';
import { STORAGE_KEYS, STORED_SWITCHES } from './storedSwitches';

const loadWork = laterCode(() => import('./DeveloperModeWork'));

/** Switches for finding a fault on a viewer's device. All but the script profiler's outlast a restart. */
export class DeveloperMode extends EventEmitter<DeveloperModeEvents> {
  readonly switches = new Set<StoredSwitch>();
  /** Changes them, and does what they say. */
  readonly work = new LaterWork(loadWork, ({ DeveloperModeWork }) => new DeveloperModeWork(this));
  /** Absent while no switch is on. */
  pageProfiler?: PageProfiler;

  /** Never rejects. */
  async init(): Promise<void> {
    await Promise.all(STORED_SWITCHES.map((name) => this.load(name)));
    // Apple's system settings have a switch of their own.
    if (this.switches.size === 0 && !isApple) return;
    await this.work
      .run((work) => work.start())
      .catch((error: unknown) => Log.error('DeveloperMode', 'The switches have no effect', error));
  }

  isOn(name: StoredSwitch): boolean {
    return this.switches.has(name);
  }

  /** The log knows the viewer who leaves, and the next one has not asked for any of this. */
  async endWithSignIn(): Promise<void> {
    if (this.isOn('enabled')) await this.work.run((work) => work.set('enabled', false));
    await removeLogs();
  }

  private async load(name: StoredSwitch): Promise<void> {
    const key = STORAGE_KEYS[name];
    const text = await asyncStorage.getVolatileItem(key).catch((error) => {
      Log.error('DeveloperMode', `Failed to load ${key} from storage - got error`, error);
    });
    const isOnByDefault = name === 'playerVerboseLoggingEnabled' && DefaultPlayerLogLevel === PlayerLogLevel.Debug;
    if (text ? stringToBoolean(text) : isOnByDefault) this.switches.add(name);
  }
}

export const developerMode = new DeveloperMode();
