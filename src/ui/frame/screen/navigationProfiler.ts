import { developerMode } from '../../../services/developer/developerMode';
import { Profiler } from '../../../services/developer/Profiler';
import { developerInfo } from '../../../services/system/developerInfo';

const ENTRY = 'FirstPlaybackStarted';
const KEPT_VISITS = 10;

/** Shows developers how long the visits to a screen, known by its route, wait for their first picture. */
class NavigationProfiler {
  private readonly startsMs = new Map<string, number>();
  private readonly waitsMs = new Map<string, readonly number[]>();

  get enabled(): boolean {
    return developerMode.isOn('navigationProfilerEnabled') && Profiler.enabled;
  }

  navigationStarted(tag: string): void {
    if (!this.enabled) return;
    Profiler.start(tag, 'ContentLoad');
    this.startsMs.set(tag, Date.now());
  }

  /** Only the first one of a visit counts. */
  playbackStarted(tag: string): void {
    if (!this.enabled) return;
    const startMs = this.startsMs.get(tag);
    if (startMs === undefined) return;
    this.startsMs.delete(tag);
    Profiler.entry(tag, ENTRY);
    const last = Date.now() - startMs;
    const waits = [...(this.waitsMs.get(tag) ?? []), last].slice(-KEPT_VISITS);
    this.waitsMs.set(tag, waits);
    const average = waits.reduce((sum, wait) => sum + wait, 0) / waits.length;
    developerInfo.addEntry(`${tag}.${ENTRY}.Last`, `${last}ms`);
    developerInfo.addEntry(`${tag}.${ENTRY}.Avg`, `${Math.round(average)}ms`);
  }
}

export const navigationProfiler = new NavigationProfiler();
