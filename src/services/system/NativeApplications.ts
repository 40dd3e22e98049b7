import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import { readRecord } from '../../core/wire';
import { asyncStorage } from '../../platform/asyncStorage';
import type { NativeApplication } from '../../platform/nativeSystem';
import { platformServices } from '../../platform/platformServices';

const TAG = 'System';
const STORAGE_KEY = 'AppsLastUsageData';

/** For applications that were never opened from here. Any time of use, in seconds since 1970, is higher. */
const BUILT_IN_RANKS = new Map([
  ['com.android.vending', 5],
  ['com.google.android.videos', 4],
  ['com.google.android.youtube.tv', 3],
  ['com.google.android.youtube.tvmusic', 2],
  ['com.google.android.play.games', 1],
]);

async function loadLastUsage(): Promise<Map<string, number>> {
  try {
    const stored = readRecord(JSON.parse((await asyncStorage.getVolatileItem(STORAGE_KEY)) ?? '{}'), STORAGE_KEY);
    return new Map(Object.keys(stored.fields).map((packageName) => [packageName, stored.number(packageName)]));
  } catch (error) {
    Log.error(TAG, 'The usage of applications could not be loaded from storage', error);
    return new Map();
  }
}

/** The applications that are installed on the device, in the order in which the viewer is likely to want them. */
export class NativeApplications {
  static async load(): Promise<NativeApplications> {
    return new NativeApplications(await loadLastUsage());
  }

  private constructor(private readonly appsLastUsage: Map<string, number>) {}

  async fetchAll(): Promise<NativeApplication[]> {
    const applications = (await platformServices.system.getNativeApplications()) ?? [];
    return [...applications].sort((a, b) => this.getRank(b) - this.getRank(a));
  }

  noteUsage(packageName: string): void {
    this.appsLastUsage.set(packageName, Math.floor(Date.now() / SECOND_MS));
    asyncStorage
      .setVolatileItem(STORAGE_KEY, JSON.stringify(Object.fromEntries(this.appsLastUsage)))
      .catch((error) => Log.error(TAG, 'The usage of applications could not be saved to storage', error));
  }

  private getRank({ packageName }: NativeApplication): number {
    return this.appsLastUsage.get(packageName) ?? BUILT_IN_RANKS.get(packageName) ?? 0;
  }
}
