/*
 * Puts together a full set of platform services that live in memory, and binds them for the code
 * that looks them up. Each call of `bindFakePlatform` creates new storage, cookies, HTTP, network
 * and lifecycle, so these carry nothing over from an earlier call. A caller can steer the network
 * and the lifecycle through their `setState`, which stores the new state before it tells the
 * listeners. Playback and sockets are refused until an override brings them.
 */
import { EventEmitter } from '../../core/EventEmitter';
import { notSupported } from '../../core/errors';
import { absentNativeSystem } from '../absentNativeSystem';
import type { DeviceDescription } from '../device';
import type { ApplicationState, Lifecycle, ReloadState } from '../lifecycle';
import type { NativePlayerModule } from '../nativePlayer';
import type { NetworkInfo, NetworkState } from '../network';
import { NetworkType } from '../network';
import type { PlatformServices } from '../platformServices';
import { bindPlatformServices } from '../platformServices';
import type { OpenSocket } from '../sockets';
import type { CookieJar } from '../storage';
import { MemoryStorage } from './MemoryStorage';
import { nodeXml } from './nodeXml';
import { ScriptedHttp } from './ScriptedHttp';

/**
 * Reading and writing are the map's own methods; only `remove` has to be added, as a map calls it
 * `delete`.
 */
export class FakeCookies extends Map<string, string> implements CookieJar {
  remove(name: string): void {
    this.delete(name);
  }
}

export class FakeNetwork implements NetworkInfo {
  private state: NetworkState = { type: NetworkType.Ethernet, isConnected: true, isInternetReachable: true };
  private readonly events = new EventEmitter<{ change: [NetworkState] }>();

  setState(change: Partial<NetworkState>): void {
    // Only the named fields change: `{ isConnected: false }` leaves the type at Ethernet and
    // `isInternetReachable` at true. A new object is made, so states handed out earlier stay as
    // they were.
    this.state = { ...this.state, ...change };
    this.events.notify('change', this.state);
  }

  async fetch(): Promise<NetworkState> {
    return this.state;
  }

  refresh(): Promise<NetworkState> {
    return this.fetch();
  }

  addEventListener(listener: (state: NetworkState) => void): () => void {
    return this.events.on('change', listener);
  }
}

export class FakeLifecycle implements Lifecycle {
  /** What the next run would be told: `restart` sets it and restarts nothing. */
  reloadState: ReloadState = { reloaded: false };
  playsInBackground = false;
  private state: ApplicationState = 'active';
  private readonly events = new EventEmitter<{ change: [ApplicationState] }>();

  setState(state: ApplicationState): void {
    // Stored first, so a listener that calls `getState` sees the new state. Listeners are told
    // even when it equals the old one.
    this.state = state;
    this.events.notify('change', state);
  }

  getState(): ApplicationState {
    return this.state;
  }

  onStateChange(listener: (state: ApplicationState) => void): () => void {
    return this.events.on('change', listener);
  }

  async awaitServer(): Promise<void> {}

  async restart({ selectedProfileId }: Pick<ReloadState, 'selectedProfileId'>): Promise<void> {
    this.reloadState = { reloaded: true, selectedProfileId };
  }

  async getReloadState(): Promise<ReloadState> {
    return this.reloadState;
  }
}

/**
 * Fixed answers, shared by all bound platforms, so what depends on them comes out the same in
 * every run.
 */
export const fakeDevice: DeviceDescription = {
  getUniqueId: async () => 'test-device',
  getManufacturer: async () => 'Test manufacturer',
  getDeviceName: async () => 'Test device',
  getBundleId: async () => 'test.bundle',
  getIpAddress: async () => '127.0.0.1',
  getModel: () => 'Test model',
  getSystemName: () => 'Test system',
  getSystemVersion: () => '1.0',
  getApiLevel: () => undefined,
  getPreferredLanguages: () => ['en'],
};

/**
 * A function, so that the rejected promise arises only when a command is called. One made while
 * the module loads would be an unhandled rejection.
 */
const refusePlayback = () => Promise.reject(notSupported('Playback on the fake device'));
const nothing = () => {};

const refuseSocket: OpenSocket = () => {
  // Thrown at once, not as a rejection: the caller gets no socket to wait on.
  throw notSupported('A socket on the fake device');
};

const absentPlayer: NativePlayerModule = {
  setParameters: refusePlayback,
  switchPlayerView: refusePlayback,
  setPlaybackBoundaries: refusePlayback,
  updateThumbnail: refusePlayback,
  setAudioTrack: refusePlayback,
  setSubtitleTrack: refusePlayback,
  getBufferedRanges: refusePlayback,
  setLogLevel: nothing,
  // Subscribing is allowed even without a player, and answers an unsubscribe function that does
  // nothing. Code that only listens therefore works, while commands that answer a promise reject.
  onPlaybackEvent: () => nothing,
  registerView: () => nothing,
  warmUp: nothing,
  preload: nothing,
};

/** Binds a device that is online and has nothing stored, and answers its services. Who plays must bring a `player`. */
export function bindFakePlatform<Overrides extends Partial<PlatformServices> = Record<never, never>>(
  overrides?: Overrides,
) {
  const fakes = {
    storage: new MemoryStorage(),
    cookies: new FakeCookies(),
    http: new ScriptedHttp(),
    openSocket: refuseSocket,
    network: new FakeNetwork(),
    lifecycle: new FakeLifecycle(),
    device: fakeDevice,
    display: {
      // With a ratio of 1, layout sizes and pixels are the same numbers.
      getPixelRatio: () => 1,
      prefetchImage: async (_url: string) => {},
      getScreenSize: () => ({ width: 1920, height: 1080 }),
      getImageFormatsSupported: async () => ({ webp: false, avif: false }),
    },
    system: absentNativeSystem,
    player: absentPlayer,
    xml: nodeXml,
  };
  // An override replaces a whole service and is not merged into it: a `display` with one method
  // would lose the other three.
  const services = { ...fakes, ...overrides };
  bindPlatformServices(services as PlatformServices);
  // The type keeps the concrete classes, so a test can call `setState` on the network without a
  // cast, and an overridden service has the type of its override.
  return services as Omit<typeof fakes, keyof Overrides> & Overrides;
}
