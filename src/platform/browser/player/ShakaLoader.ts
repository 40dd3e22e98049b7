import type shaka from 'shaka-player';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import { FirstSegments } from './FirstSegments';
import { findLiveSource } from './liveSource';
import { loadShaka } from './loadShaka';
import type { ManifestWish } from './parsedManifests';
import { expectManifest } from './parsedManifests';
import rehearsalUrl from './rehearsal.mpd?url&no-inline';
import { qualityConfig, START_CONFIG } from './shakaConfig';

const TAG = 'ShakaLoader';

const REHEARSAL_LIMIT_MS = 3 * SECOND_MS;
/** With more of the line, the stream that is watched would pay for one that may never be. */
const READ_AHEAD_SHARE = 1 / 3;

/** Absent where the device plays the format by itself and nothing can be read ahead. */
type Manifest = shaka.media.PreloadManager | undefined;

interface Reading {
  readonly url: string;
  readonly manifest: Promise<Manifest>;
  manager?: Manifest;
  firstSegments?: FirstSegments;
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
  private isCold = true;
  private bandwidthConfig = {};

  constructor(private readonly video: HTMLVideoElement) {}

  getPlayer(): Promise<shaka.Player> {
    this.creation ??= this.createPlayer().catch((error: unknown) => {
      this.creation = undefined;
      throw error;
    });
    return this.creation;
  }

  /** Takes the library through one start, unseen and paused: the first costs a television twice as much as the next. */
  async rehearse(): Promise<void> {
    const player = await this.getPlayer();
    if (!this.isCold) return;
    this.isCold = false;
    const picture = new Promise((resolve) => this.video.addEventListener('loadeddata', resolve, { once: true }));
    try {
      await waitAtMost(
        REHEARSAL_LIMIT_MS,
        Promise.all([player.load(rehearsalUrl, 0, 'application/dash+xml'), picture]),
      );
    } finally {
      // Unless a real stream has taken its place meanwhile.
      if (!this.isLoaded) await player.unload();
    }
  }

  preload(url: string | undefined): void {
    if (url === this.next?.url) return;
    drop(this.next);
    this.next = undefined;
    if (!url) return;
    const reading = this.read(url);
    this.next = reading;
    this.fetchFirstSegments(reading).catch(() => {
      // The start, if it comes, asks again and reports what it finds.
      if (this.next === reading) this.preload(undefined);
    });
  }

  /** What it answers, if anything, means nothing once `unload` was called. */
  async load(url: string, position: number | Date | undefined, maxVideoHeight: number): Promise<void> {
    this.isCold = false;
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
    const heldPosition = reading.firstSegments?.handOver();
    await player.load(manifest ?? url, position ?? heldPosition);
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

  private async fetchFirstSegments(reading: Reading): Promise<void> {
    const wish: ManifestWish = { url: reading.url };
    expectManifest(wish);
    const [library, player, manager] = await Promise.all([loadShaka(), this.getPlayer(), reading.manifest]);
    // One that is being started fetches them itself.
    const source = manager && this.next === reading && findLiveSource(library, player, manager, wish.manifest);
    if (!source) return;
    if (this.isLoaded && source.bandwidth > READ_AHEAD_SHARE * player.getStats().estimatedBandwidth) return;
    reading.firstSegments = new FirstSegments(source);
    reading.firstSegments.follow();
  }
}

function drop(reading: Reading | undefined): void {
  if (!reading) return;
  reading.isDropped = true;
  reading.firstSegments?.stop();
  reading.manager?.destroy().catch((error: unknown) => Log.warn(TAG, 'Could not drop a manifest', error));
}
