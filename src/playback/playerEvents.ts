/*
 * Sets the vocabulary in which playback reports what happens: the names of its events and, for
 * each name, the arguments that a listener gets. `PlayerEvent` supplies the keys of the
 * `PlayerEvents` map, with which an emitter is typed, as in `EventEmitter<PlayerEvents>`. A new
 * event therefore needs both a member in the enum and an entry in the map. The payloads come
 * partly from the types of the native player and partly from the records declared here. At run
 * time only the enums remain.
 */
import type { ChannelObject } from '../model/media/ChannelObject';
import type { EventObject } from '../model/media/EventObject';
import type { MediaObject } from '../model/media/MediaObject';
import type { PlaybackStopReason } from '../model/media/mediaTypes';
import type { FreeRecord, NativePlaybackPayloads, ParametersReport } from '../platform/nativePlayer';
import type { AdSession } from './ads/AdSession';
import type { PlayerError } from './PlayerError';
import type { PlaybackLimitations, PlayerRecord, PositionChange } from './playbackRecords';

export enum PlayerLogLevel {
  Debug = 'debug',
  Info = 'info',
  Warn = 'warn',
  Error = 'error',
}

/**
 * `Invalid` is 0 and so falsy: compare with the member, since a truth test would take it for an
 * absent state.
 */
export enum PlayerState {
  Invalid = 0,
  Stopping = 1,
  Starting = 2,
  Initialized = 3,
}

/** From where in the interface a playback was started. */
export enum ContentLocation {
  /**
   * `StartParameters.contentLocation` is a plain string that may hold a title instead, so a value
   * read from there need not be one of these.
   */
  Search = 'search',
  PVR = 'pvr',
  Watchlist = 'watchlist',
  Zapper = 'zapper',
  EPG = 'epg',
  Recommendations = 'recommendations',
  Orders = 'orders',
  /**
   * The values mix spellings, a hyphen here and camel case in `promotionalBanner`, so use the
   * member rather than building the string from a name.
   */
  VoucherRedemption = 'voucher-redemption',
  Other = 'other',
  PromotionalBanner = 'promotionalBanner',
}

/** The values in lower camel case are mostly those under which the native player reports. */
export enum PlayerEvent {
  AudioEnabled = 'audioEnabled',
  AudioLanguagesChanged = 'audioLanguagesChanged',
  VideoResolutionsChanged = 'videoResolutionsChanged',
  Error = 'error',
  Ready = 'ready',
  BeginOfContent = 'beginOfContent',
  EndOfContent = 'endOfContent',
  DrmKeySet = 'drmKeySet',
  BitrateChanged = 'bitrateChanged',
  PlayRateChanged = 'playRateChanged',
  EndOfNPLTVContent = 'endOfNPLTVContent',
  Buffering = 'buffering',
  Buffered = 'buffered',
  Stopped = 'stopped',
  PositionChanged = 'positionChanged',
  SubtitlesChanged = 'subtitlesChanged',
  VisualSeekSupported = 'visualSeekSupported',
  PIPSupported = 'pipSupported',
  BeforeParametersChanged = 'beforeParametersChanged',
  ParametersChanged = 'parametersChanged',
  VolumeChanged = 'volumeChanged',
  /**
   * The member lacks the final "d" that its value has, which matters when searching for either.
   */
  AudioMutedChange = 'audioMutedChanged',
  /**
   * From here on each value is spelled exactly like its member, with a capital first.
   */
  MediaUpdate = 'MediaUpdate',
  ChannelNotAvailableByPolicy = 'ChannelNotAvailableByPolicy',
  BlockedByParentalControl = 'BlockedByParentalControl',
  BlockedByPayPerView = 'BlockedByPayPerView',
  LogLevelChanged = 'LogLevelChanged',
  PlaybackLimitationsChanged = 'PlaybackLimitationsChanged',
  PlaybackRestartIsNeeded = 'PlaybackRestartIsNeeded',
  PlayerViewSwitched = 'PlayerViewSwitched',
  VideoHidden = 'VideoHidden',
  Rewinding = 'Rewinding',
  RewindStopped = 'RewindStopped',
  Initialize = 'Initialize',
  StopRequested = 'StopRequested',
  FastChannelInitialized = 'FastChannelInitialized',
  Seek = 'Seek',
  AdSessionInitialized = 'AdSessionInitialized',
  AdSessionTerminated = 'AdSessionTerminated',
  AdSessionInfoInitializeFinished = 'AdSessionInfoInitializeFinished',
  AdSessionInfoInitializeFailed = 'AdSessionInfoInitializeFailed',
}

export interface PlaybackStopRequest {
  readonly reason: PlaybackStopReason;
  /**
   * Being `unknown`, it has to be narrowed before anything is read from it, unlike the
   * `PlayerError` that the error event carries.
   */
  readonly error?: unknown;
}

/**
 * Shared by the parental and the pay-per-view event, so the name of the event tells the kind of
 * block. Its arrival alone doesn't mean that something is blocked: `blocked` may be false.
 */
export interface BlockStatus {
  readonly blocked: boolean;
  readonly channel?: ChannelObject;
  readonly event?: EventObject;
}

/**
 * The moment in it is a plain number and not the branded `EpochSeconds`, so the compiler won't
 * catch a mix-up with a stream or content position.
 */
export interface MediaUpdate {
  readonly event: EventObject;
  /** In seconds since the epoch. */
  readonly changedPosition: number;
  /** A seek has led there. */
  readonly updatedOnPositionChangeRequest?: boolean;
}

interface ContentReport {
  readonly url: string;
  /** Absent for a download that was started by itself. */
  readonly media?: MediaObject;
}

/**
 * Each entry is the tuple of a listener's arguments: `[]` means none, and a label such as
 * `isHidden` merely names the argument. The enum doesn't force an entry here, so a member without
 * one still compiles.
 */
export interface PlayerEvents {
  /**
   * Looked up by the native name, so a change to the native payload type reaches the listeners'
   * types without an edit here.
   */
  [PlayerEvent.AudioEnabled]: [NativePlaybackPayloads['audioEnabled']];
  [PlayerEvent.AudioLanguagesChanged]: [NativePlaybackPayloads['audioLanguagesChanged']];
  [PlayerEvent.VideoResolutionsChanged]: [NativePlaybackPayloads['videoResolutionsChanged']];
  [PlayerEvent.Error]: [PlayerError];
  [PlayerEvent.Ready]: [NativePlaybackPayloads['ready']];
  [PlayerEvent.BeginOfContent]: [ContentReport];
  [PlayerEvent.EndOfContent]: [ContentReport];
  [PlayerEvent.DrmKeySet]: [FreeRecord];
  [PlayerEvent.BitrateChanged]: [NativePlaybackPayloads['bitrateChanged']];
  /**
   * Tells that the rate has changed but not to what: a listener that needs the value has to read
   * it elsewhere.
   */
  [PlayerEvent.PlayRateChanged]: [];
  [PlayerEvent.EndOfNPLTVContent]: [];
  [PlayerEvent.Buffering]: [NativePlaybackPayloads['buffering']];
  [PlayerEvent.Buffered]: [FreeRecord];
  [PlayerEvent.Stopped]: [ContentReport & { readonly reason?: PlaybackStopReason }];
  [PlayerEvent.PositionChanged]: [PositionChange];
  [PlayerEvent.SubtitlesChanged]: [NativePlaybackPayloads['subtitlesChanged']];
  [PlayerEvent.VisualSeekSupported]: [isSupported: boolean];
  [PlayerEvent.PIPSupported]: [];
  /** The record that the native player has accepted, without its secrets. */
  [PlayerEvent.BeforeParametersChanged]: [PlayerRecord];
  /** Only what has changed, be it by a move. The position is an event position: advertisements count. */
  [PlayerEvent.ParametersChanged]: [ParametersReport];
  [PlayerEvent.VolumeChanged]: [{ readonly volume: number }];
  [PlayerEvent.AudioMutedChange]: [{ readonly audioMuted: boolean }];
  /** Without a value when no programme is known. */
  [PlayerEvent.MediaUpdate]: [update?: MediaUpdate];
  [PlayerEvent.ChannelNotAvailableByPolicy]: [];
  [PlayerEvent.BlockedByParentalControl]: [BlockStatus];
  [PlayerEvent.BlockedByPayPerView]: [BlockStatus];
  [PlayerEvent.LogLevelChanged]: [{ readonly level: PlayerLogLevel }];
  [PlayerEvent.PlaybackLimitationsChanged]: [PlaybackLimitations];
  [PlayerEvent.PlaybackRestartIsNeeded]: [];
  [PlayerEvent.PlayerViewSwitched]: [viewId: number];
  [PlayerEvent.VideoHidden]: [isHidden: boolean];
  [PlayerEvent.Rewinding]: [{ readonly position: number; readonly delta: number }];
  [PlayerEvent.RewindStopped]: [];
  /**
   * A start at 0 is a position too, so test it against undefined and not for truth.
   */
  [PlayerEvent.Initialize]: [{ readonly position?: number }];
  [PlayerEvent.StopRequested]: [PlaybackStopRequest];
  [PlayerEvent.FastChannelInitialized]: [{ readonly currentEvent?: EventObject }];
  /**
   * The two places give direction and distance: from 100 to 130 is 30 seconds forward.
   */
  [PlayerEvent.Seek]: [{ readonly positionBeforeSeek: number; readonly position: number }];
  [PlayerEvent.AdSessionInitialized]: [AdSession];
  [PlayerEvent.AdSessionTerminated]: [];
  [PlayerEvent.AdSessionInfoInitializeFinished]: [];
  /**
   * Carries no cause, so a listener learns just that it failed.
   */
  [PlayerEvent.AdSessionInfoInitializeFailed]: [];
}
