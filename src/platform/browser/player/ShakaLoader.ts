import type shaka from 'shaka-player';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import type { StreamAccess } from '../../nativePlayer';
import { createAbrManager } from './abrManager';
import { FirstSegments } from './FirstSegments';
import { findLiveSource } from './liveSource';
import { loadShaka } from './loadShaka';
import type { ManifestWish } from './parsedManifests';
import { expectManifest } from './parsedManifests';
import { QualityLimit } from './QualityLimit';
import rehearsalUrl from './rehearsal.mpd?url&no-inline';
import { SegmentGate } from './SegmentGate';
import { StreamCredentials } from './StreamCredentials';
import { languageConfig, START_CONFIG } from './shakaConfig';
import { isShakaError, PRELOAD_NOT_SUPPORTED } from './shakaErrors';
import { setUpNetwork } from './shakaNetwork';

const TAG = 'ShakaLoader';

const REHEARSAL_LIMIT_MS = 3 * SECOND_MS;
/** With more of the line, the stream that is watched would pay for one that may never be. */
const READ_AHEAD_SHARE = 1 / 3;

/** Absent where the device plays the format by itself and nothing can be read ahead. */
type Manifest = shaka.media.PreloadManager | undefined;

type Start = number | Date | undefined;

interface LoadOptions {
  readonly access: StreamAccess;
  /** Found out by the library where it isn't known. */
  readonly mimeType?: string;
  readonly start: Start;
  readonly maxVideoHeight: number;
  /** From this call on, the player's events are those of this stream. */
  readonly beforeLoad: (player: shaka.Player) => void;
}

interface Reading {
  readonly url: string;
  readonly credentials: StreamCredentials;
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
  private current: Reading | undefined;
  private next: Reading | undefined;
  private isLoaded = false;
  private isCold = true;
  private bandwidthConfig = {};
  private openLoads = 0;
  private readonly gate: SegmentGate;
  private readonly quality: QualityLimit;

  constructor(private readonly video: HTMLVideoElement) {
    this.gate = new SegmentGate(video);
    this.quality = new QualityLimit(video, (config) => this.player?.configure(config));
  }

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

  preload(url: string | undefined, access: StreamAccess = {}): void {
    if (url === this.next?.url) return;
    drop(this.next);
    this.next = undefined;
    if (!this.current) this.forgetManifests();
    if (!url) return;
    const reading = this.read(url, access);
    this.next = reading;
    this.fetchFirstSegments(reading).catch(() => {
      // The start, if it comes, asks again and reports what it finds.
      if (this.next === reading) this.preload(undefined);
    });
  }

  /** What it answers, if anything, means nothing once `unload` was called. */
  async load(
    url: string,
    { access, mimeType, start, maxVideoHeight, beforeLoad }: LoadOptions,
  ): Promise<shaka.Player | undefined> {
    this.isCold = false;
    const [library, player, reading] = await Promise.all([
      loadShaka(),
      this.getPlayer(),
      this.take(url, access, start, mimeType),
    ]);
    if (reading.isDropped) return undefined;
    // From here on it belongs to the player, which waits for ever for one that is destroyed under its hands.
    const manifest = reading.manager;
    reading.manager = undefined;
    this.isLoaded = true;
    const phase = this.quality.enterPhase(maxVideoHeight, false);
    player.configure({
      ...phase,
      ...languageConfig(access),
      // A manager that is kept adds listeners to the element with each stream. A new factory has it replaced.
      abrFactory: () => createAbrManager(library, this.video, this.quality.onFramesDropped),
      abr: { ...this.bandwidthConfig, ...phase.abr },
      drm: reading.credentials.getDrmConfig(),
      // Elsewhere the decoder first has to work its way there from the key frame, which only a bookmark is worth.
      streaming: { startAtSegmentBoundary: start === undefined },
    });
    const isEnoughAtHand = start === undefined && reading.firstSegments?.isEnoughForPicture;
    const heldPosition = reading.firstSegments?.handOver();
    if (isEnoughAtHand && heldPosition !== undefined) this.gate.closeUntilPicture();
    beforeLoad(player);
    this.openLoads++;
    await player.load(manifest ?? url, start ?? heldPosition, mimeType).finally(() => this.openLoads--);
    if (this.current === reading && !this.next) this.forgetManifests();
    return player;
  }

  get awaitsLicence(): boolean {
    return this.current?.credentials.awaitsLicence ?? false;
  }

  limitQuality(maxVideoHeight: number, hasPicture: boolean): void {
    this.player?.configure(this.quality.enterPhase(maxVideoHeight, hasPicture));
  }

  updateAccess(access: StreamAccess): void {
    this.current?.credentials.update(access);
  }

  unload(): void {
    this.gate.open();
    drop(this.current);
    this.current = undefined;
    const { player } = this;
    if (!player || !this.isLoaded) return;
    this.isLoaded = false;
    // The next stream begins with what this one has learnt about the line.
    const defaultBandwidthEstimate = player.getStats().estimatedBandwidth;
    if (defaultBandwidthEstimate > 0) this.bandwidthConfig = { defaultBandwidthEstimate, useNetworkInformation: false };
    player.unload().catch((error: unknown) => Log.warn(TAG, 'Could not unload the stream', error));
  }

  /** The player remembers every manifest that it was asked to read, dropped or not, until it is told to destroy all. */
  private forgetManifests(): void {
    if (this.openLoads > 0) return;
    Promise.resolve(this.player?.destroyAllPreloads()).catch((error: unknown) =>
      Log.warn(TAG, 'Could not drop the manifests', error),
    );
  }

  private async createPlayer(): Promise<shaka.Player> {
    const library = await loadShaka();
    const player = new library.Player();
    player.configure(START_CONFIG);
    setUpNetwork(library, player, () => [this.current, this.next].flatMap((reading) => reading?.credentials ?? []));
    const { MEDIA_SEGMENT } = library.net.NetworkingEngine.AdvancedRequestType;
    player
      .getNetworkingEngine()
      ?.registerRequestFilter((_type, _request, context) =>
        context?.type === MEDIA_SEGMENT ? this.gate.opening : undefined,
      );
    await player.attach(this.video);
    this.player = player;
    return player;
  }

  /** Makes current what was read ahead, or else a new reading, and waits for its manifest. */
  private async take(url: string, access: StreamAccess, start: Start, mimeType?: string): Promise<Reading> {
    if (url !== this.next?.url) this.preload(undefined);
    const ahead = this.next;
    this.next = undefined;
    if (ahead) {
      this.current = ahead;
      ahead.credentials.update(access);
      // It may have failed for want of what only the start knows, such as the licence address.
      const isRead = await ahead.manifest.then(
        () => true,
        () => false,
      );
      if (isRead || ahead.isDropped) return ahead;
      drop(ahead);
    }
    const reading = this.read(url, access, start, mimeType);
    this.current = reading;
    await reading.manifest;
    return reading;
  }

  private read(url: string, access: StreamAccess, start?: Start, mimeType?: string): Reading {
    const credentials = new StreamCredentials(url, access);
    const readManifest = async (): Promise<Manifest> => {
      const player = await this.getPlayer();
      if (reading.isDropped) return undefined;
      // The library fills in what is missing.
      const drm = { ...START_CONFIG.drm, ...credentials.getDrmConfig() };
      const config = { ...START_CONFIG, ...languageConfig(access), drm };
      reading.manager = await player
        .preload(url, start ?? null, mimeType, config as unknown as shaka.extern.PlayerConfiguration, true)
        .then((manager) => manager ?? undefined, unlessPlayedByDevice);
      if (reading.isDropped) drop(reading);
      await reading.manager?.waitForFinish();
      return reading.manager;
    };
    const reading: Reading = { url, credentials, manifest: readManifest() };
    return reading;
  }

  private async fetchFirstSegments(reading: Reading): Promise<void> {
    const wish: ManifestWish = { url: reading.url };
    expectManifest(wish);
    const [library, player, manager] = await Promise.all([loadShaka(), this.getPlayer(), reading.manifest]);
    // One that is being started fetches them itself.
    const source = manager && this.next === reading && findLiveSource(library, player, manager, wish.manifest);
    if (!source) return;
    const hasRoom = () =>
      !(this.isLoaded && source.bandwidth > READ_AHEAD_SHARE * player.getStats().estimatedBandwidth);
    reading.firstSegments = new FirstSegments(source, hasRoom);
    reading.firstSegments.follow();
  }
}

function unlessPlayedByDevice(error: unknown): undefined {
  if (isShakaError(error) && error.code === PRELOAD_NOT_SUPPORTED) return undefined;
  throw error;
}

function drop(reading: Reading | undefined): void {
  if (!reading) return;
  reading.isDropped = true;
  reading.firstSegments?.stop();
  reading.manager?.destroy().catch((error: unknown) => Log.warn(TAG, 'Could not drop a manifest', error));
}
