import { isSavingFilesSupported } from '../capabilities';
import type { ScriptProfiler } from '../lifecycle';
import { saveFile } from '../saveFile';
import type { ProfilerTrace } from './toCpuProfile';
import { toCpuProfile } from './toCpuProfile';

interface Profiler {
  stop(): Promise<ProfilerTrace>;
}

declare const Profiler: new (options: { readonly sampleInterval: number; readonly maxBufferSize: number }) => Profiler;

/** Chromium takes none more often. */
const SAMPLE_INTERVAL_MS = 10;
/** Half an hour of them. */
const MOST_SAMPLES = 180_000;

let current: Profiler | undefined;

const browserProfiler: ScriptProfiler = {
  async start() {
    current = new Profiler({ sampleInterval: SAMPLE_INTERVAL_MS, maxBufferSize: MOST_SAMPLES });
  },
  async stopAndSave() {
    const trace = await current?.stop();
    current = undefined;
    if (!trace) return;
    const name = `${new Date().toISOString().slice(0, 19).replace(/:/g, '-')}.cpuprofile`;
    saveFile(name, new Blob([JSON.stringify(toCpuProfile(trace))], { type: 'application/json' }));
  },
};

/** None without the header by which a server allows it. There is no other way to know than to try. */
export function findBrowserProfiler(): ScriptProfiler | undefined {
  if (!isSavingFilesSupported) return undefined;
  try {
    if (!current) void new Profiler({ sampleInterval: SAMPLE_INTERVAL_MS, maxBufferSize: 1 }).stop();
    return browserProfiler;
  } catch {
    return undefined;
  }
}
