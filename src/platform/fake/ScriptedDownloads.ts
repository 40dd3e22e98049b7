/*
 * Pretends to download by raising a percentage on a timer, and reports each step as
 * `downloadChanged`. Records live in one map per storage key, and `initialize` chooses the map
 * that the other methods work on. Each download has at most one timer, kept by id; `transfer`
 * starts it, and it clears itself on completion or failure. `addScriptedDownloads` joins these
 * records to a player, translating download addresses on the way in and back again in the events.
 */
import { EventEmitter } from '../../core/EventEmitter';
import type { DownloadApproval, DownloadModule, DownloadModuleEvents, StoredDownload } from '../downloads';
import { DownloadStatus } from '../downloads';
import type { PlatformServices } from '../platformServices';

/**
 * Steps of 5 percent every 500 ms take a download from 0 to 100 in 20 steps, or 10 seconds.
 */
const STEP_MS = 500;
const STEP_PERCENT = 5;
const BYTES_PER_SECOND = 350_000;
/**
 * A failing title breaks off on its eighth step, after 4 seconds, when it would reach 40.
 */
const FAILS_AT = 40;
/** One of the device's own codes. */
const BROKEN_OFF = 7;

/**
 * Plain ASCII, as `btoa` throws on characters beyond Latin-1. The 16 by 9 view box matches the
 * size given with the thumbnail.
 */
const PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 9"><path fill="#247" d="M0 0h16v9H0z"/><path fill="#6ad" d="M0 9l5-6 4 4 2-2 5 4z"/></svg>`;

/** Fetches nothing, and forgets everything with the page. */
export class ScriptedDownloads implements DownloadModule {
  readonly events = new EventEmitter<DownloadModuleEvents>();
  private readonly stores = new Map<string, Map<string, StoredDownload>>();
  private downloads = new Map<string, StoredDownload>();
  private readonly timers = new Map<string, ReturnType<typeof setInterval>>();

  /** The title with this name fails at first, and only comes when it is started again. */
  constructor(private readonly failingName?: string) {}

  async initialize(storageKey: string): Promise<void> {
    // A key used before gets its old map back. Whatever was kept before the first call is in a map
    // under no key, and is out of sight afterwards.
    this.downloads = this.stores.get(storageKey) ?? new Map();
    this.stores.set(storageKey, this.downloads);
  }

  async getDownloads(): Promise<readonly StoredDownload[]> {
    return [...this.downloads.values()];
  }

  async startDownload(download: StoredDownload): Promise<void> {
    const data = btoa(PICTURE);
    const thumbnail = { mimeType: 'image/svg+xml', data, width: 16, height: 9 };
    this.keep({ ...download, data: { ...download.data, thumbnail } });
    // Only this first start can fail: `restartDownload` leaves `isFailing` at false and begins
    // again from 0.
    this.transfer(download.id, download.data.name === this.failingName);
  }

  async restartDownload(id: string): Promise<void> {
    this.change(id, { status: DownloadStatus.Registered, progress: 0 });
    this.transfer(id);
  }

  async removeDownloads(ids: readonly string[]): Promise<void> {
    for (const id of ids) {
      clearInterval(this.timers.get(id));
      // Must come before the deletion, because `change` reports nothing for an id that it cannot
      // find.
      this.change(id, { status: DownloadStatus.Removing });
      this.downloads.delete(id);
    }
  }

  async setDownloadProperties(id: string, approval: DownloadApproval): Promise<void> {
    const download = this.downloads.get(id);
    if (!download) throw new Error(`There is no download ${id}`);
    // Sends no event. An unknown id throws here, whereas `change` passes over it in silence.
    this.downloads.set(id, { ...download, data: { ...download.data, ...approval } });
  }

  /** As if it had come in an earlier run. */
  keep(download: StoredDownload): void {
    this.downloads.set(download.id, download);
  }

  find(id: string): StoredDownload | undefined {
    return this.downloads.get(id);
  }

  private transfer(id: string, isFailing = false): void {
    // Starting again replaces the running timer; two at once would double the pace.
    clearInterval(this.timers.get(id));
    const step = () => {
      const { progress = 0, data } = this.downloads.get(id) ?? {};
      const next = Math.min(100, progress + STEP_PERCENT);
      const hasFailed = isFailing && next >= FAILS_AT;
      if (hasFailed || next === 100) clearInterval(this.timers.get(id));
      // The size grows with the progress: a film of 60 seconds at 50 percent counts 60 × 350,000 ×
      // 50 / 100 = 10,500,000 bytes.
      const mediaSize = ((data?.duration ?? 0) * BYTES_PER_SECOND * next) / 100;
      // No progress is passed, so the record stays at the last step that succeeded, 35 for a start
      // from 0.
      if (hasFailed) this.change(id, { status: DownloadStatus.Failed, mediaSize }, BROKEN_OFF);
      else {
        const status = next === 100 ? DownloadStatus.Downloaded : DownloadStatus.InProgress;
        this.change(id, { status, progress: next, mediaSize });
      }
    };
    this.timers.set(id, setInterval(step, STEP_MS));
  }

  /** Also tells of it. */
  change(id: string, change: Partial<StoredDownload>, error = 0): void {
    const download = this.downloads.get(id);
    if (!download) return;
    // The error code is written every time, so a change without an error wipes the code of an
    // earlier failure.
    const changed = { ...download, ...change, data: { ...download.data, errorCode: error } };
    this.downloads.set(id, changed);
    this.events.notify('downloadChanged', { id, status: changed.status, progress: changed.progress, error });
  }
}

/** The device with such downloads, and with a player for them: it takes the same stream from the network again. */
export function addScriptedDownloads(platform: PlatformServices, failingName: string): PlatformServices {
  const downloads = new ScriptedDownloads(failingName);
  const { player } = platform;
  const askedFor = new Map<string, string>();
  const setParameters: typeof player.setParameters = (viewId, parameters) => {
    const { url = '' } = parameters;
    // An address that belongs to no download is passed on to the player untouched.
    const download = downloads.find(url.replace('download://', ''));
    if (!download) return player.setParameters(viewId, parameters);
    askedFor.set(download.url, url);
    return player.setParameters(viewId, { ...parameters, ...download.drmParameters, url: download.url });
  };
  // Whoever started it waits for reports of the address that it has named.
  const rename = (report?: { readonly url: string }) => report && { url: askedFor.get(report.url) ?? report.url };
  // Events without `ready` or `stopped` keep them undefined, and an address that was never
  // translated passes unchanged.
  const onPlaybackEvent: typeof player.onPlaybackEvent = (listener) =>
    player.onPlaybackEvent((event) =>
      listener({ ...event, ready: rename(event.ready), stopped: rename(event.stopped) }),
    );
  return { ...platform, downloads, player: { ...player, setParameters, onPlaybackEvent } };
}
