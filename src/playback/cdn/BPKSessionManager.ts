/*
 * Asks a delivery network library for the address to play, and passes the player's events to it
 * through an adapter for as long as the streaming session lasts. The library is set up once
 * through init(), while each manager holds the session and adapter of its own playback. Where the
 * platform has no library, a pass-through one takes its place.
 */
import { Errors } from '../../core/readyErrors';
import type { CdnLibrary, StreamingSession } from '../../platform/cdnLibrary';
import { CdnLogLevel } from '../../platform/cdnLibrary';
import { deviceInfo } from '../../platform/deviceInfo';
import { passThroughCdnLibrary } from '../../platform/passThroughCdnLibrary';
import { platformServices } from '../../platform/platformServices';
import type { PlayerEvent } from '../playerEvents';
import type { CDNSessionManager } from './CDNSession';
import { CDNSession } from './CDNSession';
import { ZorvanBpkPlayerAdapter } from './ZorvanBpkPlayerAdapter';

let isInitialized = false;

/** Plays from where the delivery network's library says, and keeps that informed. Each serves one playback. */
export class BPKSessionManager implements CDNSessionManager {
  private session: StreamingSession | undefined;
  private player: ZorvanBpkPlayerAdapter | undefined;

  /** Only the first call of a run counts. */
  static init(nanoCDNHost = '', domainNames = '*'): void {
    if (isInitialized) return;
    // Set before the library is called, so a set-up that throws is not repeated by the next call.
    isInitialized = true;
    BPKSessionManager.initSmartLib(nanoCDNHost, domainNames);
  }

  protected static get library(): CdnLibrary {
    return platformServices.cdnLibrary ?? passThroughCdnLibrary;
  }

  protected static initSmartLib(nanoCDNHost: string, domainNames: string): void {
    const { library } = BPKSessionManager;
    library.init('', nanoCDNHost, domainNames);
    library.setUUID(deviceInfo.getUniqueId());
    library.setLogLevel(CdnLogLevel.Info);
  }

  /**
   * Call it once per manager: a second call would replace the streaming session without stopping
   * the first.
   */
  async createSession(url: string): Promise<CDNSession> {
    this.session = BPKSessionManager.library.createStreamingSession();
    this.player = new ZorvanBpkPlayerAdapter();
    this.session.attachPlayer(this.player);
    try {
      const result = await this.session.getURL(url);
      // Thrown inside the block, so an empty address is cleaned up like a failed request.
      if (!result.url) throw Errors.BpkNoUrl;
      return new CDNSession(result.url, this);
    } catch (error) {
      // The caller gets no session that it could end.
      await this.destroySession();
      throw error;
    }
  }

  async destroySession(): Promise<void> {
    // The adapter's error code goes along as the reason for the end. Clearing the session
    // afterwards makes a second call harmless and stops later player events from being passed on.
    this.session?.stopStreamingSession(this.player?.bpkErrorCode);
    this.session = undefined;
  }

  handlePlayerEvent(event: PlayerEvent, payload?: unknown): void {
    if (this.session) this.player?.handlePlayerEvent(event, payload);
  }
}
