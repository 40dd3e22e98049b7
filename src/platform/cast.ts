import type { EventSource } from '../core/EventEmitter';
import type { FreeRecord, Track } from './nativePlayer';

/** The kind of a media as a receiver knows it. */
export enum ChromecastMediaType {
  LIVE = 'LIVE',
  VOD = 'VOD',
  NPVR = 'NPVR',
  TSTV = 'TSTV',
  UNKNOWN = 'UNKNOWN',
}

export interface CastDevice {
  readonly id: string;
  readonly name?: string;
}

export interface CastLimitations {
  readonly allowPause?: boolean;
  readonly allowSkipBackward?: boolean;
  readonly allowSkipForward?: boolean;
  readonly allowRestart?: boolean;
}

/** In seconds: since the epoch for live television, else in the stream. */
export interface CastPosition {
  readonly position: number;
  readonly beginPosition: number;
  readonly endPosition: number;
  readonly duration: number;
  readonly contentType: string;
}

export interface CastMediaReport {
  readonly id: string;
  readonly type: ChromecastMediaType;
  readonly vendor?: string;
}

export interface CastTracks {
  readonly tracks?: readonly Track[];
  readonly currentTrack?: Pick<Track, 'id'>;
}

export interface CastEvents {
  DevicesChanged: [{ readonly devices: readonly CastDevice[] }];
  SessionStarting: [CastDevice];
  SessionStartFailed: [];
  SessionStarted: [CastDevice];
  /** The receiver is out of reach. */
  SessionSuspended: [];
  SessionResumed: [CastDevice];
  SessionEnded: [];
  MediaPlaybackStarted: [];
  MediaPlaybackPaused: [];
  MediaPlaybackPlaying: [];
  MediaPlaybackEnded: [];
  /** Every second. */
  MediaPlaybackPosition: [CastPosition];
  /** By parental control. */
  MediaPlaybackBlocked: [{ readonly blocked: boolean }];
  /** From 0 to 1. */
  VolumeChanged: [{ readonly volume: number }];
  AudioLanguagesChanged: [CastTracks];
  SubtitlesChanged: [CastTracks];
  /** Also of a playback that was begun before this run. */
  CurrentMedia: [CastMediaReport];
  PlaybackLimitationsChanged: [CastLimitations];
  Error: [];
}

/** Finds receivers, and steers one of them. How things stand with it comes as events. */
export interface CastSender {
  readonly events: EventSource<CastEvents>;
  isChromecastSupported(): boolean;
  getDevices(): Promise<readonly CastDevice[]>;
  /** Connections outlive a run. */
  getConnectedDevice(): Promise<CastDevice | undefined>;
  connectDevice(deviceId: string): Promise<void>;
  disconnectAllDevices(): Promise<void>;
  /** The record tells the receiver what to play, and for whom. */
  castMedia(customData: FreeRecord): Promise<void>;
  play(): Promise<void>;
  pause(): Promise<void>;
  /** By so many seconds, negative for backwards. */
  seek(offset: number): Promise<void>;
  getVolume(): Promise<number>;
  setVolume(volume: number): Promise<void>;
  setAudioTrack(trackId: string): Promise<void>;
  setSubtitleTrack(trackId: string): Promise<void>;
  unblockPC(): Promise<void>;
  /** Ends what plays on the receiver. */
  stop(): Promise<void>;
  teardown(): Promise<void>;
}
