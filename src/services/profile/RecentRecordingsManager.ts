import type { Unsubscribe } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { MWModulesEmitterEvent } from '../../core/mwEvents';
import { Timer } from '../../core/Timer';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { debounce } from '../../core/timers';
import type { RecordingObject } from '../../model/recordings/RecordingObject';
import { PVREvent } from '../../model/recordings/recordingTypes';
import { RecentRecordingsEvent } from './listEvents';
import type { ListOwner } from './ProfileList';
import { ProfileList } from './ProfileList';

const TAG = 'RecentRecordingsManager';
const CALM_MS = 5 * SECOND_MS;

export function createRecentRecordingsManager(profile: ListOwner) {
  return mw.configuration.recentRecordingsEnabled
    ? new DefaultRecentRecordingsManager(profile)
    : new DisabledRecentRecordingsManager(profile);
}

/** The newest recordings, a series shown by its newest episode. */
class DefaultRecentRecordingsManager extends ProfileList<RecordingObject> {
  private readonly cleanups: Unsubscribe[] = [];
  private readonly refreshTimer = new Timer();
  /** Each part of the guide that is read brings such news, and the row takes dozens of requests. */
  private readonly refreshSoon = debounce(() => void this.refresh(), CALM_MS);

  get recordings(): readonly RecordingObject[] {
    return this.items;
  }

  override initialize(): void {
    super.initialize();
    const follow = () => this.cleanups.push(mw.pvr.on(PVREvent.PVRRecordingsChanged, () => this.refreshSoon()));
    follow();
    // A new interface over the same services drops their listeners.
    this.cleanups.push(mw.modulesEmitter.on(MWModulesEmitterEvent.ReconnectListeners, follow));
  }

  override uninitialize(): void {
    super.uninitialize();
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.cancelRefreshing();
  }

  /** Never rejects. It replaces the refresh that is under way. */
  async refresh(force = false): Promise<void> {
    this.cancelRefreshing();
    await this.load(force, findRecentRecordings(), (recordings, isForced) => {
      if (this.replaceItems(recordings) || isForced) this.notify(RecentRecordingsEvent.RecentRecordingsChange);
    }).catch((error) => Log.error(TAG, 'refresh: Failed to refresh recent recordings - got error', error));
    if (!this.isCurrent) return;
    this.refreshTimer.start(() => void this.refresh(), mw.configuration.recentRecordingsRefreshInterval * MINUTE_MS);
  }

  private cancelRefreshing(): void {
    this.refreshTimer.stop();
    this.refreshSoon.abort();
    this.cancelLoads();
  }
}

class DisabledRecentRecordingsManager extends ProfileList<RecordingObject> {
  readonly recordings = this.items;

  async refresh(): Promise<void> {}
}

/** Few operators have such a row. */
async function findRecentRecordings(): Promise<RecordingObject[]> {
  return (await import('./findRecentRecordings')).findRecentRecordings();
}
