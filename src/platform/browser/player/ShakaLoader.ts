import type shaka from 'shaka-player';
import { Log } from '../../../core/log';
import { loadShaka } from './loadShaka';
import { qualityConfig, START_CONFIG } from './shakaConfig';

const TAG = 'ShakaLoader';

/** Absent where the device plays the format by itself and nothing can be read ahead. */
type Manifest = shaka.media.PreloadManager | undefined;

interface Reading {
  readonly url: string;
  readonly manifest: Promise<Manifest>;
  manager?: Manifest;
  isDropped?: boolean;
}

/**
 * Keeps one library player for all streams of a video element. Every manifest is read outside that player: inside, a
 * server that hangs would hold its lock, and with it the stream that the viewer has chosen instead.
 */
export class ShakaLoader {
  private creation: Promise<shaka.Player> | undefined;
  private player: shaka.Player | undefined;
  private starting: Reading | undefined;
  private next: Reading | undefined;
  private isLoaded = false;
  private bandwidthConfig = {};

  constructor(private readonly video: HTMLVideoElement) {}

  getPlayer(): Promise<shaka.Player> {
    this.creation ??= this.createPlayer().catch((error: unknown) => {
      this.creation = undefined;
      throw error;
    });
    return this.creation;
  }

  preload(url: string | undefined): void {
    if (url === this.next?.url) return;
    drop(this.next);
    this.next = undefined;
    if (!url) return;
    const reading = this.read(url);
    this.next = reading;
    reading.manifest.catch(() => {
      // The start, if it comes, asks again and reports what it finds.
      if (this.next === reading) this.preload(undefined);
    });
  }

  /** What it answers, if anything, means nothing once `unload` was called. */
  async load(url: string, position: number | Date | undefined, maxVideoHeight: number): Promise<void> {
    this.preload(url);
    const reading = this.next as Reading;
    this.starting = reading;
    this.next = undefined;
    const [{ abr }, player, manifest] = await Promise.all([loadShaka(), this.getPlayer(), reading.manifest]);
    if (reading.isDropped) return;
    // From here on it belongs to the player, which waits for ever for one that is destroyed under its hands.
    reading.manager = undefined;
    this.isLoaded = true;
    // A manager that is kept adds listeners to the element with each stream. A new factory has it replaced.
    const abrFactory = () => new abr.SimpleAbrManager();
    player.configure({ abrFactory, abr: { ...this.bandwidthConfig, ...qualityConfig(maxVideoHeight, false).abr } });
    await player.load(manifest ?? url, position);
    if (this.starting === reading) this.starting = undefined;
    // The player remembers every manifest that it was asked to read, until it is told to destroy them all.
    if (!this.starting && !this.next) await player.destroyAllPreloads();
  }

  unload(): void {
    drop(this.starting);
    this.starting = undefined;
    const { player } = this;
    if (!player || !this.isLoaded) return;
    this.isLoaded = false;
    // The next stream begins with what this one has learnt about the line.
    const defaultBandwidthEstimate = player.getStats().estimatedBandwidth;
    if (defaultBandwidthEstimate > 0) this.bandwidthConfig = { defaultBandwidthEstimate, useNetworkInformation: false };
    player.unload().catch((error: unknown) => Log.warn(TAG, 'Could not unload the stream', error));
  }

  private async createPlayer(): Promise<shaka.Player> {
    const { Player } = await loadShaka();
    const player = new Player();
    player.configure(START_CONFIG);
    await player.attach(this.video);
    this.player = player;
    return player;
  }

  private read(url: string): Reading {
    const readManifest = async (): Promise<Manifest> => {
      const player = await this.getPlayer();
      if (reading.isDropped) return undefined;
      // The library fills in what is missing.
      const config = START_CONFIG as shaka.extern.PlayerConfiguration;
      reading.manager = (await player.preload(url, null, undefined, config)) ?? undefined;
      if (reading.isDropped) drop(reading);
      await reading.manager?.waitForFinish();
      return reading.manager;
    };
    const reading: Reading = { url, manifest: readManifest() };
    return reading;
  }
}

function drop(reading: Reading | undefined): void {
  if (!reading) return;
  reading.isDropped = true;
  reading.manager?.destroy().catch((error: unknown) => Log.warn(TAG, 'Could not drop a manifest', error));
}
