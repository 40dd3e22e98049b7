import { Log, LogLevel } from '../../core/log';
import type { DeveloperMode } from './developerMode';
import type { StoredSwitch } from './storedSwitches';

const TAG = 'ExtendedProfiler';
const KEPT_SAMPLES = 10;

interface Entry {
  readonly startMs: number;
  /** Absent until it has ended. */
  endMs?: number;
}

interface Sample {
  readonly startMs: number;
  /** By group, then by name. */
  readonly groups: Map<string, Map<string, Entry>>;
}

/** By group, in milliseconds. */
export type Averages = Readonly<Record<string, number>>;

/** Measures what happens again and again, such as the loading of a page: each time is a sample. Logs every measurement. */
export class ExtendedProfiler {
  /** By tag, the newest last. */
  private readonly samples = new Map<string, readonly Sample[]>();

  constructor(
    private readonly mode: Pick<DeveloperMode, 'isOn'>,
    private readonly ownSwitch: StoredSwitch,
  ) {}

  get enabled(): boolean {
    const { mode, ownSwitch } = this;
    return Log.level() <= LogLevel.PROFILER && mode.isOn('profilersEnabled') && mode.isOn(ownSwitch);
  }

  startSample(tag: string): void {
    if (this.enabled) this.addSample(tag);
  }

  /** The first call for an entry of the newest sample begins it, the next one ends it. */
  makeEntry(tag: string, group: string, name: string): void {
    if (!this.enabled) return;
    const sample = this.samples.get(tag)?.at(-1) ?? this.addSample(tag);
    const entries = sample.groups.get(group) ?? new Map<string, Entry>();
    sample.groups.set(group, entries);
    const label = `Sample#${this.samples.get(tag)?.length}`;
    const nowMs = Date.now();
    const entry = entries.get(name);
    if (!entry) {
      entries.set(name, { startMs: nowMs });
      Log.profiler(TAG, tag, label, 'start', group, name);
      return;
    }
    entry.endMs = nowMs;
    const [lengthMs, offsetMs] = [nowMs - entry.startMs, entry.startMs - sample.startMs];
    Log.profiler(TAG, tag, label, 'end', group, name, `took ${lengthMs}ms (${offsetMs}ms since the sample start)`);
  }

  summaryLatestSample(tag: string): Averages | undefined {
    return this.summarize(tag, 1, 'summary of the latest sample');
  }

  /** A sample without a group counts there as 0. */
  summaryAllSamples(tag: string): Averages | undefined {
    const { length = 0 } = this.samples.get(tag) ?? [];
    return this.summarize(tag, length, `summary from all ${length} samples`);
  }

  private addSample(tag: string): Sample {
    const sample: Sample = { startMs: Date.now(), groups: new Map() };
    this.samples.set(tag, [...(this.samples.get(tag) ?? []), sample].slice(-KEPT_SAMPLES));
    return sample;
  }

  private summarize(tag: string, count: number, title: string): Averages | undefined {
    const samples = this.samples.get(tag)?.slice(-count);
    if (!this.enabled || !samples) return undefined;
    const groups = new Set(samples.flatMap((sample) => [...sample.groups.keys()]));
    const averages = [...groups].map((group): [string, number] => {
      const held = samples.map((sample) => [...(sample.groups.get(group)?.values() ?? [])]);
      const average = Math.floor(averageOf(held.map((entries) => Math.floor(averageOf(entries.map(getLengthMs))))));
      Log.profiler(TAG, tag, title, group, `on average took ${average}ms (with ${held.flat().length} entries)`);
      return [group, average];
    });
    return Object.fromEntries(averages);
  }
}

function getLengthMs({ startMs, endMs = startMs }: Entry): number {
  return endMs - startMs;
}

function averageOf(values: readonly number[]): number {
  return values.length > 0 ? values.reduce((sum, value) => sum + value, 0) / values.length : 0;
}
