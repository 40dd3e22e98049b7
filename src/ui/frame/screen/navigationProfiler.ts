import { developerMode } from '../../../services/developer/developerMode';
import { ExtendedProfiler } from '../../../services/developer/ExtendedProfiler';
import { developerInfo } from '../../../services/system/developerInfo';

const GROUP = 'ContentLoad';
const ENTRY = 'FirstPlaybackStarted';

/** Shows developers how long the visits to a screen, known by its route, wait for their first picture. */
class NavigationProfiler extends ExtendedProfiler {
  private readonly waiting = new Set<string>();

  constructor() {
    super(developerMode, 'navigationProfilerEnabled');
  }

  navigationStarted(tag: string): void {
    if (!this.enabled) return;
    this.startSample(tag);
    this.makeEntry(tag, GROUP, ENTRY);
    this.waiting.add(tag);
  }

  /** Only the first one of a visit counts. */
  playbackStarted(tag: string): void {
    if (!this.enabled || !this.waiting.delete(tag)) return;
    this.makeEntry(tag, GROUP, ENTRY);
    developerInfo.addEntry(`${tag}.${ENTRY}.Last`, `${this.summaryLatestSample(tag)?.[GROUP]}ms`);
    developerInfo.addEntry(`${tag}.${ENTRY}.Avg`, `${this.summaryAllSamples(tag)?.[GROUP]}ms`);
  }
}

export const navigationProfiler = new NavigationProfiler();
