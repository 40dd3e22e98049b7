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

  readSoon({ channels, timespans }: EPGFetchParams, store: GuideStore, loader: ChunkLoader): void {
    for (const timespan of timespans) {
      const lacking = channels.filter(({ id }) => store.hasOldGap(id, timespan));
      if (lacking.length > 0) this.chunks.push({ channels: lacking, timespan });
    }
    if (this.chunks.length === 0 || this.timer.isRunning()) return;
    this.timer.start(() => void loader.loadTogether(this.chunks.splice(0)), randomBetween(0, LONGEST_PAUSE_MS));
  }

  stop(): void {
    this.timer.stop();
    this.chunks = [];
  }
}
