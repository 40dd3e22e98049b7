import type { Unsubscribe } from '../core/EventEmitter';
import type { MWError } from '../core/errors';

export enum PlayerType {
  MAIN = 'main',
  AUDIO = 'audio',
}

export const NO_STREAM = -1;
export const NO_VIEW = 0;

/** The language of the subtitle track that stands for no subtitles. A list that has any track begins with it. */
export const SUBTITLES_OFF = 'off';

/** The type of a sound that also tells what is seen, for the blind. */
export const AUDIO_DESCRIPTION = 'description';

export interface DrmProperties {
  /** A browser without a commercial module asks this address for a Clear Key licence. */
  readonly widevineLicenseUrl?: string;
  readonly fairplayLicenseUrl?: string;
  /** Bytes in a browser, encoded text on Apple devices. */
  readonly fairplayCertificate?: ArrayBuffer | Uint8Array | string;
  readonly fairplayContentId?: string;
  readonly managedBy?: string;
}

/** How the licences of a stream are asked for. It holds tokens: don't log it. */
export interface DrmRecord {
  readonly drmHeaders?: Readonly<Record<string, string>>;
  readonly drmProperties?: DrmProperties;
  readonly drmCustomParameters?: Readonly<Record<string, string>>;
}

/** What a stream is opened with. */
export interface StreamAccess extends DrmRecord {
  /** A browser sends them for manifests and playlists only. */
  readonly requestHeaders?: Readonly<Record<string, string>>;
  /** The sound to begin with, if the stream has it. A later change of track empties the buffer. */
  readonly audioLanguage?: string;
}

/** A stream that may be started soon. */
export interface LikelyStream extends StreamAccess {
  readonly url: string;
  /** Another decoder may load it up to its first picture, unseen and unheard, so that its start only has to show it. */
  readonly mayUseDecoder?: boolean;
}

export interface YouboraParameters {
  readonly contentIsLive?: boolean;
  readonly contentId?: string | null;
  readonly contentPlaybackType?: string;
  readonly contentType?: string | null;
  readonly contentTitle?: string | null;
  readonly contentProgram?: string | null;
  readonly contentDuration?: number | null;
  readonly customDimensions?: readonly { readonly dimension: number | string; readonly value?: string }[];
}

/** For the device's own controls, such as those of a lock screen. */
export interface PlayingContentMetadata {
  readonly contentTitle?: string | null;
  readonly contentProgram?: string | null;
  readonly contentIsLive?: boolean;
  readonly contentArtworkUri?: string;
}

/**
 * What a player is told. A member that is absent stays as it is, and one that the device has no use for is passed over.
 * Volume, mute and hidden video outlast a stream; everything else ends with it.
 * A DRM record without an address renews that of the stream that plays.
 */
export interface NativePlayerParameters extends StreamAccess {
  readonly playerType: PlayerType;
  /** That of the start decides how positions count: see `countsFromEpoch`. */
  readonly contentType?: string;
  /** Starts a new stream, in place of the one that plays. */
  readonly url?: string;
  /** The start is answered only with its first picture, and a failure before that is its answer and no event. */
  readonly confirmsStart?: boolean;
  readonly stop?: true;
  /**
   * In seconds, kept within the window; it may be sent before the first picture. A start without one is at the edge of
   * a live stream, and at the beginning of any other.
   */
  readonly position?: number;
  /** In seconds, from where the stream is or is about to be. `position` holds over it. */
  readonly skip?: number;
  /** 1 plays, 0 pauses. */
  readonly playRate?: number;
  /** From 0 to 1. */
  readonly volume?: number;
  readonly mute?: boolean;
  readonly hideVideo?: boolean;
  /** Comes with `hideVideo` where that is only for a moment, and not worth closing the picture's own window. */
  readonly isHiddenBriefly?: boolean;
  /**
   * Its first picture may be seen as soon as it is decoded. Next to a programme that may be locked it waits until its
   * position has been told.
   */
  readonly showsAtOnce?: boolean;
  readonly dvbMute?: boolean;
  /** In pixels; 0 sets no limit. */
  readonly maxVideoHeight?: number;
  readonly enableDebugView?: boolean;
  readonly drmProxyType?: string;
  readonly youbora?: YouboraParameters;
  readonly playingContentMetadata?: PlayingContentMetadata;
  readonly trickPlayLimitations?: Partial<TrickPlayLimitations>;
}

export interface StreamAnswer {
  readonly streamId: number;
}

export interface Track {
  readonly id: string;
  readonly language: string;
  readonly codec: string;
  readonly type: string;
  /** Of a sound, where the platform tells it. */
  readonly channelCount?: number;
  readonly supported?: boolean;
}

export interface TrackList {
  readonly tracks: readonly Track[];
  /** An index of `tracks`, or -1. */
  readonly currentTrack: number;
}

export const NO_TRACKS: TrackList = { tracks: [], currentTrack: -1 };

export interface VideoResolutionList {
  readonly videoResolutions: readonly { readonly width: number; readonly height: number }[];
  /** An index of `videoResolutions`, or -1. */
  readonly currentResolution: number;
}

/**
 * In seconds; since the epoch in a live stream. The window from begin to end is what a seek can reach, so it lies within
 * the boundaries. Reported before "ready", after each move, and every second, also in a pause.
 */
export interface PositionReport {
  readonly beginPosition: number;
  readonly endPosition: number;
  readonly position: number;
  /** How far the stream is loaded from the position on. */
  readonly bufferedPosition?: number;
}

/** Only what has changed. */
export interface ParametersReport {
  readonly playRate?: number;
  readonly position?: number;
  readonly volume?: number;
  readonly audioMuted?: boolean;
}

export interface ErrorReport {
  /** The number of an `MWErrorType`. Some players send it as text. */
  readonly error?: number | string;
  readonly message?: string;
  readonly extra?: unknown;
}

export type FreeRecord = Readonly<Record<string, unknown>>;

export interface NativePlaybackPayloads {
  /** False while the device withholds the sound until the viewer's next key or touch. */
  audioEnabled: { readonly enabled: boolean };
  audioLanguagesChanged: { readonly audioLanguageList: TrackList };
  audioMutedChanged: ParametersReport;
  /** A move backwards has reached the beginning of a stream that is not live. */
  beginOfContent: { readonly url: string };
  /** In bits a second. */
  bitrateChanged: { readonly bitrate: number };
  buffered: FreeRecord;
  buffering: { readonly url: string };
  drmKeySet: FreeRecord;
  /** The stream has played to its end or to its boundary, and is paused there. */
  endOfContent: { readonly url: string };
  /** The stream is over, and reports nothing more until it is stopped. */
  error: ErrorReport;
  /** Follows the position report of each move, and tells where that has led. */
  parametersChanged: ParametersReport;
  /** The picture can have a window of its own. Told before "ready". */
  pipSupported: { readonly supported: boolean };
  playRateChanged: ParametersReport;
  positionChanged: PositionReport;
  /** The first picture, or the first sound of a stream without pictures, is there. */
  ready: { readonly url: string };
  stopped: { readonly url: string };
  subtitlesChanged: { readonly subtitleLanguageList: TrackList };
  /** Also when another of them is shown. */
  videoResolutionsChanged: { readonly videoResolutionList: VideoResolutionList };
  visualSeekSupported: { readonly supported: boolean };
  volumeChanged: ParametersReport;
}

export type NativeEventType = keyof NativePlaybackPayloads;

export type Report = <Type extends NativeEventType>(type: Type, payload: NativePlaybackPayloads[Type]) => void;

/** Its payload stands in the member that is named like its type. */
export interface NativePlaybackEvent extends Partial<NativePlaybackPayloads> {
  readonly playerType: PlayerType;
  readonly streamId: number;
  readonly eventType: NativeEventType;
}

/** A tile of the picture at `url`, in that picture's pixels. */
export interface Thumbnail {
  readonly url: string;
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** In the seconds of the position reports. */
export interface BufferedRange {
  readonly start: number;
  readonly end: number;
}

export type NativeLogLevel = 'debug' | 'info' | 'warn' | 'error';

/** What every operation of the player module rejects with. */
export class PlaybackFailure extends Error {
  constructor(
    readonly streamId: number,
    readonly userInfo: MWError,
  ) {
    super(userInfo.message);
  }
}

export interface NativePlayerModule {
  /** Answers once the record is accepted. How a new stream fares is told by events, which may come before the answer. */
  setParameters(viewId: number, parameters: NativePlayerParameters): Promise<StreamAnswer>;
  /** Moves the picture; the stream goes on. */
  switchPlayerView(oldViewId: number, newViewId: number, playerType: PlayerType): Promise<StreamAnswer>;
  /** Narrows the window of the stream that plays. An end of 0 is open. */
  setPlaybackBoundaries(playerType: PlayerType, begin: number, end: number): Promise<void>;
  updateThumbnail(playerType: PlayerType, position: number): Promise<Thumbnail | undefined>;
  /** Takes a track of the last list that was reported, and reports the list anew. */
  setAudioTrack(playerType: PlayerType, track: Track): Promise<void>;
  /** Like `setAudioTrack`. A stream starts without subtitles. */
  setSubtitleTrack(playerType: PlayerType, track: Track): Promise<void>;
  getBufferedRanges(playerType: PlayerType): Promise<readonly BufferedRange[]>;
  /** Only a device that seeks in a way of its own while the viewer drags has these three. */
  startNativeSeekGesture?(playerType: PlayerType): Promise<void>;
  endNativeSeekGesture?(playerType: PlayerType): Promise<void>;
  cancelNativeSeekGesture?(playerType: PlayerType): Promise<void>;
  setLogLevel(playerType: PlayerType, level: NativeLogLevel): void;
  onPlaybackEvent(listener: (event: NativePlaybackEvent) => void): Unsubscribe;
  /** `host` is what the ref of a mounted view holds. The picture fills it while a player is sent to that view. */
  registerView(viewId: number, host: unknown): Unsubscribe;
  /** Does now what the first start would have to wait for. A failure is left for that start to report. */
  warmUp(): void;
  /**
   * Reads these streams ahead, the likeliest first, and drops all others that were read. So does the next start.
   * A protected stream gains only if its DRM record comes along.
   */
  preload(playerType: PlayerType, streams: readonly LikelyStream[]): void;
}

export interface TrickPlayLimitations {
  readonly allowPause: boolean;
  readonly allowSkipBackward: boolean;
  readonly allowSkipForward: boolean;
}

export type OutsideAction = 'play' | 'pause' | 'skipBackward' | 'skipForward';

/**
 * What the device has outside the application for the main player: a window of its own for the picture, with buttons that
 * may also stand on a lock screen or a keyboard.
 */
export interface PictureInPictureModule {
  setVideoHidden(isHidden: boolean): Promise<void>;
  setTrickPlay(
    limitations: TrickPlayLimitations,
    state: { readonly allowPictureInPicture: boolean; readonly playRate: number },
  ): Promise<void>;
  /** Opens or closes it. Call it within the viewer's press. */
  toggleWindow(): Promise<void>;
  /** In place of the listener before. */
  onAction(listener: (action: OutsideAction) => void): void;
}
