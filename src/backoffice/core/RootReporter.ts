import type { EventSource } from '../../core/EventEmitter';
import type { MWError } from '../../core/errors';
import type { MediaObject } from '../../model/media/MediaObject';
import type { ContentType } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';

/** Every reporter hears all of them, and picks its own. */
export enum UIEvent {
  Navigate = 'navigate',
  LanguageChange = 'languageChange',
  LoginFailed = 'loginFailed',
  StartUpFailed = 'startUpFailed',
  AppClosure = 'appClosure',
  AppActive = 'appActive',
  AppInactive = 'appInactive',
  AppExit = 'appExit',
  RCUPressed = 'rcuPressed',
  SearchPhraseChanged = 'searchPhraseChanged',
  SearchStarted = 'searchStarted',
  SearchFinished = 'searchFinished',
  SearchCanceled = 'searchCanceled',
  SearchFailed = 'searchFailed',
  SearchResultPressed = 'searchResultPressed',
  ErrorShown = 'errorShown',
  ExternalAppOpenTry = 'externalAppOpenTry',
  PurchaseStarted = 'purchaseStarted',
  PurchaseFinished = 'purchaseFinished',
  PurchaseFailed = 'purchaseFailed',
  InactivityPopupDisappeared = 'inactivityPopupDisappeared',
  InactivityPopupDismissed = 'inactivityPopupDismissed',
  InactivityPopupAppeared = 'inactivityPopupAppeared',
  DirectTune = 'DirectTune',
  PlayerError = 'PlayerError',
  PlayerExtend = 'PlayerExtend',
  PlayerCollapse = 'PlayerCollapse',
  PlayerSkip = 'PlayerSkip',
}

export enum ReporterEvent {
  Unauthorized = 'Unauthorized',
  StorageOverflow = 'StorageOverflow',
}

export const viewershipReporterId = 'ViewershipReporter';

export interface ReporterEventData {
  readonly eventId: string;
  /** In milliseconds since the epoch. */
  readonly eventTimestamp: number;
}

export interface StorageOverflowRequest {
  /** These were sent, and may be dropped. */
  resolve(sentEvents: readonly ReporterEventData[]): void;
  reject(): void;
}

export interface ReporterEvents {
  [ReporterEvent.Unauthorized]: [error: MWError];
  [ReporterEvent.StorageOverflow]: [request: StorageOverflowRequest];
}

export interface ReportedPlaybackState {
  readonly media: MediaObject;
  readonly contentType: ContentType;
  readonly playable?: Playable;
  readonly transactionType?: string;
  /** In seconds. */
  readonly position?: number;
  readonly isRewinding: boolean;
  readonly playbackSessionId?: string;
}

/** Every report leaves through it, as `boProxy.reporter`. It stays the same object for the whole run. */
export interface RootReporter extends EventSource<ReporterEvents> {
  notifyUIEvent(event: UIEvent, payload?: unknown): void;
  /** `event` is a `PlayerEvent`, with the values that its listeners got. */
  notifyPlayerEvent(state: ReportedPlaybackState, event: string, parameters?: readonly unknown[]): void;
  /** Never rejects. */
  handleLoginEvent(): Promise<void>;
  /** The last chance to send with the viewer's token. */
  handleBeforeLogoutEvent(): Promise<void>;
  /** Never rejects. */
  handleLogoutEvent(): Promise<void>;
  handleKeepAliveError(): void;
  /** Rejects when the feedback was not sent. */
  handleFeedback(feedbackKey: string, text: string): Promise<void>;
  findCurrentEventData(reporterId: string): ReporterEventData | undefined;
}

/** Owns the root, and decides which reporters stand under it. */
export interface RootReporterBuilder {
  readonly reporter: RootReporter;
  initialize(isGuest: boolean): Promise<void>;
  uninitialize(): Promise<void>;
}
