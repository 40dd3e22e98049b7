import type shaka from 'shaka-player';
import { Log } from '../../../core/log';
import { doNothing } from '../../../core/stableDefaults';
import { SECOND_MS } from '../../../core/time';
import { startTimer, waitAtMost } from '../../../core/timers';
import type { LikelyStream, StreamAccess } from '../../nativePlayer';
import { createAbrManager } from './abrManager';
import { FirstSegments } from './FirstSegments';
import type { Line } from './Line';
import { fetchBesideHeader, findLiveSource } from './liveSource';
import type { Shaka } from './loadShaka';
import { loadShaka } from './loadShaka';
import { findBeginning } from './Playhead';
import { onManifest } from './parsedManifests';
import { QualityLimit } from './QualityLimit';
import rehearsalUrl from './rehearsal.mpd?url&no-inline';
import { StartGate } from './StartGate';
import { findOwner, MANIFEST_REQUEST, StreamCredentials } from './StreamCredentials';
import { languageConfig, START_CONFIG } from './shakaConfig';
import { isShakaError, PRELOAD_NOT_SUPPORTED } from './shakaErrors';
import { setUpNetwork } from './shakaNetwork';
import { preferPlainSound } from './shakaTracks';

const TAG = 'ShakaLoader';

const REHEARSAL_LIMIT_MS = 3 * SECOND_MS;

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
  /** It begins where a live stream is now. */
  readonly isAtEdge: boolean;
  manager?: Manifest;
  /** As the library has parsed it. */
  parsed?: shaka.extern.Manifest;
  firstSegments?: FirstSegments;
  /** Where the segments lie that a start fetches beside their headers. */
  edgeS?: number;
  readonly cancelDownloads: (() => void)[];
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
  /** The likeliest first. */
  private ahead: readonly Reading[] = [];
  /** What was loaded before its start. */
  private prepared: { readonly url: string; readonly loading: Promise<shaka.Player | undefined> } | undefined;
  private isLoaded = false;
  private cancelUnload: (() => void) | undefined;
  private isCold = true;
  private openLoads = 0;
  /** What the first picture needs has arrived. */
  private isEnoughAtHand = false;
  private readonly gate: StartGate;
  private readonly quality: QualityLimit;

  constructor(
    private readonly video: HTMLVideoElement,
    private readonly line: Line,
    /** The first segments of a stream that was read ahead are there. */
    private readonly onFirstSegments: (stream: LikelyStream) => void = doNothing,
  ) {
    this.gate = new StartGate(video);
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

  /** Replaces what was read ahead before. */
  preload(streams: readonly LikelyStream[], { hasFirstSegments = true } = {}): void {
    const { ahead, prepared } = this;
    const held = ahead.filter(({ url }) => streams.some((stream) => stream.url === url));
    for (const reading of ahead) if (!held.includes(reading)) drop(reading);
    const isStarting = this.current && !this.isLoaded;
    if (held.length === 0 && !isStarting && this.openLoads === 0) this.forgetManifests();
    this.ahead = streams.flatMap((stream) => {
      if (stream.url === prepared?.url) return [];
      const earlier = held.find(({ url }) => url === stream.url);
      if (earlier) return earlier;
      const reading = this.read(stream.url, stream);
      this.keepReady(reading, stream, hasFirstSegments).catch(() => {
        // The start, if it comes, asks again and reports what it finds.
        drop(reading);
        this.ahead = this.ahead.filter((other) => other !== reading);
      });
      return reading;
    });
  }

  hasReadAhead(url: string): boolean {
    return this.prepared?.url === url || this.ahead.some((reading) => reading.url === url);
  }

  /** Loads a stream up to its first picture. `load` then finds it there. */
  prepare(access: LikelyStream, beforeLoad: LoadOptions['beforeLoad']): Promise<shaka.Player | undefined> {
    const loading = this.loadAnew(access.url, { access, start: undefined, maxVideoHeight: 0, beforeLoad });
    this.prepared = { url: access.url, loading };
    return loading;
  }

  /** What it answers, if anything, means nothing once `unload` was called. */
  async load(url: string, options: LoadOptions): Promise<shaka.Player | undefined> {
    const { prepared } = this;
    const beforeLoad = (player: shaka.Player) => {
      this.line.setWatched(player);
      options.beforeLoad(player);
    };
    this.prepared = undefined;
    for (const reading of this.ahead) if (reading.url !== url) reading.firstSegments?.stop();
    if (prepared?.url !== url || options.start !== undefined) return this.loadAnew(url, { ...options, beforeLoad });
    this.current?.credentials.update(options.access);
    this.closeGate(true);
    beforeLoad(await this.getPlayer());
    // It may have failed for want of what only the start knows.
    return prepared.loading.catch(() => this.loadAnew(url, { ...options, beforeLoad: doNothing }));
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

  /** Taking a stream down can wait while another element starts the next one. */
  unload(delayMs = 0): void {
    this.gate.open();
    drop(this.current);
    this.current = this.prepared = undefined;
    if (this.isLoaded) {
      this.isLoaded = false;
      if (this.player) this.line.release(this.player);
      this.cancelUnload = doNothing;
    }
    if (!this.cancelUnload) return;
    this.cancelUnload();
    if (delayMs === 0) {
      this.finishUnload();
    } else {
      this.gate.closeUntilPicture();
      this.cancelUnload = startTimer(delayMs, () => this.finishUnload());
    }
  }

  private finishUnload(): void {
    if (!this.cancelUnload) return;
    this.cancelUnload();
    this.cancelUnload = undefined;
    this.gate.open();
    this.player?.unload().catch((error: unknown) => Log.warn(TAG, 'Could not unload the stream', error));
  }

  private async loadAnew(
    url: string,
    { access, mimeType, start, maxVideoHeight, beforeLoad }: LoadOptions,
  ): Promise<shaka.Player | undefined> {
    this.isCold = false;
    this.finishUnload();
    this.closeGate(false);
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
      abr: { ...this.line.getConfig(), ...phase.abr },
      drm: reading.credentials.getDrmConfig(),
      // Elsewhere the decoder first has to work its way there from the key frame, which only a bookmark is worth.
      streaming: { startAtSegmentBoundary: start === undefined },
    });
    const isEnoughAtHand = start === undefined && reading.firstSegments?.isEnoughForPicture;
    const heldPosition = reading.firstSegments?.handOver();
    if (isEnoughAtHand && heldPosition !== undefined) this.closeGate(true);
    beforeLoad(player);
    this.openLoads++;
    const beginning = findBeginning(reading.parsed?.presentationTimeline.getSeekRangeStart() ?? 0);
    const position = typeof start === 'number' ? beginning + start : (start ?? heldPosition ?? reading.edgeS);
    await player.load(manifest ?? url, position, mimeType).finally(() => this.openLoads--);
    return player;
  }

  private closeGate(isEnoughAtHand: boolean): void {
    this.isEnoughAtHand = isEnoughAtHand;
    this.gate.closeUntilPicture();
  }

  /** Whether a start does without this request. */
  private canWait(type: number, request: shaka.extern.Request, isMediaSegment: boolean): boolean {
    const isPlaylist = type === MANIFEST_REQUEST;
    if (!isPlaylist && !isMediaSegment) return false;
    if (!this.current || this.isEnoughAtHand) return true;
    return isPlaylist && findOwner(request, this.getCredentials()) !== this.current.credentials;
  }

  private getCredentials(): StreamCredentials[] {
    return [this.current, ...this.ahead].flatMap((reading) => reading?.credentials ?? []);
  }

  /** The player remembers every manifest that it was asked to read, dropped or not, until it is told to destroy all. */
  private forgetManifests(): void {
    Promise.resolve(this.player?.destroyAllPreloads()).catch((error: unknown) =>
      Log.warn(TAG, 'Could not drop the manifests', error),
    );
  }

  private async createPlayer(): Promise<shaka.Player> {
    const library = await loadShaka();
    const player = new library.Player();
    const { adaptationSetCriteriaFactory } = player.getConfiguration();
    player.configure({
      ...START_CONFIG,
      adaptationSetCriteriaFactory: preferPlainSound(adaptationSetCriteriaFactory),
    });
    setUpNetwork(library, player, () => this.getCredentials());
    const { INIT_SEGMENT, MEDIA_SEGMENT } = library.net.NetworkingEngine.AdvancedRequestType;
    const network = player.getNetworkingEngine();
    network?.registerRequestFilter((type, request, context) => {
      if (context?.type === INIT_SEGMENT && context.stream) this.onHeaderRequest(library, network, context.stream);
      const { opening } = this.gate;
      return opening && this.canWait(type, request, context?.type === MEDIA_SEGMENT) ? opening : undefined;
    });
    await player.attach(this.video);
    this.player = player;
    return player;
  }

  private onHeaderRequest(library: Shaka, network: shaka.net.NetworkingEngine, stream: shaka.extern.Stream): void {
    const { current: reading, isLoaded } = this;
    if (!reading?.isAtEdge || isLoaded || reading.firstSegments) return;
    const { variants = [], presentationTimeline } = reading.parsed ?? {};
    const isOwn = variants.some(({ audio, video }) => stream === audio || stream === video);
    if (!isOwn || !presentationTimeline?.isLive()) return;
    reading.edgeS ??= presentationTimeline.getSeekRangeEnd();
    const cancel = fetchBesideHeader(library, network, stream, reading.edgeS);
    if (cancel) reading.cancelDownloads.push(cancel);
  }

  /** Makes current what was read ahead, or else a new reading, and waits for its manifest. */
  private async take(url: string, access: StreamAccess, start: Start, mimeType?: string): Promise<Reading> {
    const ahead = this.ahead.find((reading) => reading.url === url);
    this.ahead = this.ahead.filter((reading) => reading !== ahead);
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
      const stopListening = onManifest(url, (parsed) => {
        reading.parsed = parsed;
      });
      // The library fills in what is missing.
      const drm = { ...START_CONFIG.drm, ...credentials.getDrmConfig() };
      const { adaptationSetCriteriaFactory } = player.getConfiguration();
      const config = { ...START_CONFIG, ...languageConfig(access), drm, adaptationSetCriteriaFactory };
      try {
        reading.manager = await player
          .preload(url, start ?? null, mimeType, config as unknown as shaka.extern.PlayerConfiguration, true)
          .then((manager) => manager ?? undefined, unlessPlayedByDevice);
        if (reading.isDropped) drop(reading);
        await reading.manager?.waitForFinish();
      } finally {
        stopListening();
      }
      return reading.manager;
    };
    const isAtEdge = start === undefined;
    const reading: Reading = { url, credentials, isAtEdge, cancelDownloads: [], manifest: readManifest() };
    return reading;
  }

  private async keepReady(reading: Reading, stream: LikelyStream, hasFirstSegments: boolean): Promise<void> {
    const [library, player, manager] = await Promise.all([loadShaka(), this.getPlayer(), reading.manifest]);
    // One that is being started fetches them itself.
    const isWanted = hasFirstSegments && this.ahead.includes(reading);
    const source = manager && isWanted && findLiveSource(library, player, manager, reading.parsed);
    if (!source) return;
    reading.firstSegments = new FirstSegments(
      source,
      () => this.line.hasRoomFor(source.bandwidth),
      () => this.onFirstSegments(stream),
    );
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
  for (const cancel of reading.cancelDownloads.splice(0)) cancel();
  reading.manager?.destroy().catch((error: unknown) => Log.warn(TAG, 'Could not drop a manifest', error));
}
