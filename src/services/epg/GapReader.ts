import { randomBetween } from '../../core/random';
import { Timer } from '../../core/Timer';
import { SECOND_MS } from '../../core/time';
import type { ChunkLoader } from './ChunkLoader';
import type { EPGCacheChunk } from './chunks';
import type { EPGFetchParams, GuideStore } from './GuideStore';

const LONGEST_PAUSE_MS = 30 * SECOND_MS;

/**
 * Reads again what lookups have found with a gap. They don't wait for that: rows look at the guide together, on each full
 * and half minute, and so would all devices ask.
 */
export class GapReader {
  private readonly timer = new Timer();
  private chunks: EPGCacheChunk[] = [];

  constructor(private readonly onFilled: () => void) {}

  readSoon({ channels, timespans }: EPGFetchParams, store: GuideStore, loader: ChunkLoader): void {
    for (const timespan of timespans) {
      const lacking = channels.filter(({ id }) => store.hasOldGap(id, timespan));
      if (lacking.length > 0) this.chunks.push({ channels: lacking, timespan });
    }
    if (this.chunks.length === 0 || this.timer.isRunning()) return;
    this.timer.start(() => void this.read(this.chunks.splice(0), store, loader), randomBetween(0, LONGEST_PAUSE_MS));
  }

  /** Most gaps stay, and nobody has to look at the same guide again. */
  private async read(chunks: readonly EPGCacheChunk[], store: GuideStore, loader: ChunkLoader): Promise<void> {
    const countEvents = () =>
      chunks.flatMap(({ channels, timespan }) => channels.map(({ id }) => store.countEvents(id, timespan)));
    const before = countEvents();
    await loader.loadTogether(chunks);
    if (countEvents().some((count, index) => count > (before[index] ?? 0))) this.onFilled();
  }

  stop(): void {
    this.timer.stop();
    this.chunks = [];
  }
}
