export enum CdnLogLevel {
  None = -1,
  Info = 0,
  Verbose = 1,
}

export enum CdnError {
  BPFormatNotSupportedError = 'BPFormatNotSupportedError',
  BPNetworkingError = 'BPNetworkingError',
  BPDecodingError = 'BPDecodingError',
  BPAccessRightError = 'BPAccessRightError',
  BPUnspecifiedError = 'BPUnspecifiedError',
}

/** What the library wants to hear of a playback. */
export interface PlayerObserver {
  notifyFirstImage(): void;
  notifyPause(): void;
  notifyResume(): void;
  notifyLayerSwitch(kilobitsPerSecond: number): void;
  notifyStallStart(): void;
  notifyStallEnd(isPlaying: boolean): void;
  notifySeek(fromMs: number, toMs: number): void;
}

/** What the library asks of a player. */
export interface GenericPlayerApi {
  /** Set by the session that the player is attached to, if that listens. */
  observer?: PlayerObserver;
  getPlayerName(): string;
  getVersion(): string;
  getOSName(): string;
  getDeviceVersion(): string;
  getDeviceType(): string;
  /** In milliseconds; 0 for a live stream. */
  getTotalDuration(): number;
  /** In milliseconds. */
  getCurrentPosition(): number;
  /** In kilobits a second. */
  getCurrentBitrate(): number;
}

export interface StreamingSession {
  attachPlayer(player: GenericPlayerApi): void;
  /** Where to play the stream from; empty when the network has no place for it. */
  getURL(url: string): Promise<{ readonly url?: string }>;
  stopStreamingSession(error?: CdnError): void;
}

/** Hears of the search for a cache in the home network. */
export interface NanoCDNReceiver {
  onNanoCDNFound(cache: unknown, details: unknown): void;
  onNanoCDNNotFound(details: unknown): void;
  onNanoCDNLost(): void;
}

/** The library of a delivery network, which picks a server for each stream and watches how it plays. */
export interface CdnLibrary {
  init(analyticsAddress: string, nanoCDNHost: string, domainNames: string): void;
  setUUID(id: string): void;
  setLogLevel(level: CdnLogLevel): void;
  registerNanoCDNReceiver(receiver: NanoCDNReceiver): void;
  createStreamingSession(): StreamingSession;
}
