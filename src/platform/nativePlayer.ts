import type { Unsubscribe } from '../core/EventEmitter';
import type { MWError } from '../core/errors';

export enum PlayerType {
  MAIN = 'main',
  AUDIO = 'audio',
}

export const NO_STREAM = -1;
export const NO_VIEW = 0;

/** What a player is told. A member that is absent stays as it is. */
export interface NativePlayerParameters {
  readonly playerType: PlayerType;
  readonly contentType?: string;
  /** Starts a new stream, in place of the one that plays. */
  readonly url?: string;
  readonly stop?: true;
  /** In seconds; since the epoch in a live stream. */
  readonly position?: number;
  /** 1 plays, 0 pauses. */
  readonly playRate?: number;
  /** From 0 to 1. */
  readonly volume?: number;
  readonly mute?: boolean;
  readonly hideVideo?: boolean;
  /** In pixels; 0 sets no limit. */
  readonly maxVideoHeight?: number;
}

export interface StreamAnswer {
  readonly streamId: number;
}

export interface Track {
  readonly id: string;
  readonly language: string;
  readonly codec: string;
  readonly type: string;
  readonly supported?: boolean;
}

export interface TrackList {
  readonly tracks: readonly Track[];
  /** An index of `tracks`, or -1. */
  readonly currentTrack: number;
}

/** In seconds; since the epoch in a live stream, whose window runs from begin to end. */
export interface PositionReport {
  readonly beginPosition: number;
  readonly endPosition: number;
  readonly position: number;
}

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
  beginOfContent: { readonly url: string };
  /** In bits a second. */
  bitrateChanged: { readonly bitrate: number };
  buffered: FreeRecord;
  buffering: FreeRecord;
  drmKeySet: FreeRecord;
  endOfContent: { readonly url: string };
  error: ErrorReport;
  parametersChanged: ParametersReport;
  pipSupported: { readonly supported: boolean };
  playRateChanged: ParametersReport;
  positionChanged: PositionReport;
  /** The first picture, or the first sound of a stream without pictures, is there. */
  ready: { readonly url: string };
  stopped: { readonly url: string };
  subtitlesChanged: { readonly subtitleLanguageList: TrackList };
  videoResolutionsChanged: FreeRecord;
  visualSeekSupported: { readonly supported: boolean };
  volumeChanged: ParametersReport;
}

export type NativeEventType = keyof NativePlaybackPayloads;

/** Its payload stands in the member that is named like its type. */
export interface NativePlaybackEvent extends Partial<NativePlaybackPayloads> {
  readonly playerType: PlayerType;
  readonly streamId: number;
  readonly eventType: NativeEventType;
}

export interface Thumbnail {
  readonly url: string;
  readonly width: number;
  readonly height: number;
}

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
  /** An end of 0 is open. */
  setPlaybackBoundaries(playerType: PlayerType, begin: number, end: number): Promise<void>;
  updateThumbnail(playerType: PlayerType, position: number): Promise<Thumbnail | undefined>;
  onPlaybackEvent(listener: (event: NativePlaybackEvent) => void): Unsubscribe;
  /** `host` is what the ref of a mounted view holds. The picture fills it while a player is sent to that view. */
  registerView(viewId: number, host: unknown): Unsubscribe;
  /** Does now what the first start would have to wait for. A failure is left for that start to report. */
  warmUp(): void;
  /** Reads ahead the one stream that is likely to be started next; without an address, drops what was read. */
  preload(playerType: PlayerType, url?: string): void;
}

export interface TrickPlayLimitations {
  readonly allowPause: boolean;
  readonly allowSkipBackward: boolean;
  readonly allowSkipForward: boolean;
}

export interface PictureInPictureModule {
  setVideoHidden(isHidden: boolean): Promise<void>;
  setTrickPlay(
    limitations: TrickPlayLimitations,
    state: { readonly allowPictureInPicture: boolean; readonly playRate: number },
  ): Promise<void>;
}
