import type { EventSource } from '../../core/EventEmitter';
import type { MWError } from '../../core/errors';
import type { MWErrorType } from '../../core/errorTypes';
import type { SearchQuery } from '../../model/catalog/search';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { MediaObject } from '../../model/media/MediaObject';
import type { ContentType } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import type { Product } from '../../model/media/Product';
import type { NativeExitInfo } from '../../platform/nativeSystem';
import type { PlayerEvents } from '../../playback/playerEvents';

/** Every reporter hears all of them, and picks its own. */
export enum UIEvent {
  Navigate = 'navigate',
  LanguageChange = 'languageChange',
  LoginFailed = 'loginFailed',
  StartUpFailed = 'startUpFailed',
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

interface PurchaseReport {
  readonly media: MediaObject;
  readonly product: Product;
  readonly price: number;
  readonly error?: unknown;
}

/** What each of them carries. */
export interface UIReports {
  [UIEvent.Navigate]: [route: string];
  [UIEvent.LanguageChange]: [language: string];
  [UIEvent.LoginFailed]: [{ readonly error: MWError }];
  [UIEvent.StartUpFailed]: [{ readonly error: MWError }];
  [UIEvent.AppActive]: [];
  [UIEvent.AppInactive]: [];
  [UIEvent.AppExit]: [NativeExitInfo];
  /** A digit is reported as its number. */
  [UIEvent.RCUPressed]: [action: string | number];
  [UIEvent.SearchPhraseChanged]: [SearchQuery];
  [UIEvent.SearchStarted]: [SearchQuery];
  [UIEvent.SearchFinished]: [{ readonly searchParameters: SearchQuery; readonly numberOfResults: number }];
  [UIEvent.SearchCanceled]: [SearchQuery];
  [UIEvent.SearchFailed]: [{ readonly searchParameters: SearchQuery; readonly errorType: MWErrorType }];
  [UIEvent.SearchResultPressed]: [MediaObject];
  [UIEvent.ErrorShown]: [{ readonly message: string; readonly errorType: MWErrorType }];
  [UIEvent.ExternalAppOpenTry]: [application: string];
  [UIEvent.PurchaseStarted]: [PurchaseReport];
  [UIEvent.PurchaseFinished]: [PurchaseReport];
  [UIEvent.PurchaseFailed]: [PurchaseReport];
  [UIEvent.InactivityPopupDisappeared]: [];
  [UIEvent.InactivityPopupDismissed]: [];
  [UIEvent.InactivityPopupAppeared]: [];
  [UIEvent.DirectTune]: [ChannelObject];
  [UIEvent.PlayerError]: [{ readonly errorType: MWErrorType; readonly errorCode?: string }];
  [UIEvent.PlayerExtend]: [];
  [UIEvent.PlayerCollapse]: [];
  [UIEvent.PlayerSkip]: [skip: { readonly bySeconds: number } | { readonly toSeconds: number }];
}

type ReportOf<Events extends { readonly [Name in keyof Events]: readonly unknown[] }> = {
  [Name in keyof Events]: { readonly name: Name; readonly payload: Events[Name][0] };
}[keyof Events];

/** As a reporter gets them: the name tells what the payload is. */
export type UIReport = ReportOf<UIReports>;
export type PlayerReport = ReportOf<PlayerEvents>;

export enum ReporterEvent {
  Unauthorized = 'Unauthorized',
}

export const viewershipReporterId = 'ViewershipReporter';

export interface ReporterEventData {
  readonly eventId: string;
  /** In milliseconds since the epoch. */
  readonly eventTimestamp: number;
}

export interface ReporterEvents {
  [ReporterEvent.Unauthorized]: [error: MWError];
}

export interface ReportedPlaybackState {
  readonly media: MediaObject;
  readonly contentType: ContentType;
  readonly playable?: Playable;
  readonly transactionType?: string;
  /** In seconds, advertisements included. */
  readonly position?: number;
  /** In seconds into what was chosen, also while an advertisement plays. Of a channel, since the epoch. */
  readonly contentPosition: number;
  /** Plays by itself, beside what the viewer looks at. */
  readonly isPreview: boolean;
  readonly isRewinding: boolean;
  readonly playbackSessionId?: string;
}

/** Every report leaves through it, as `boProxy.reporter`. It stays the same object for the whole run. */
export interface RootReporter extends EventSource<ReporterEvents> {
  notifyUIEvent<Name extends keyof UIReports>(name: Name, ...payload: UIReports[Name]): void;
  /** With the values that its listeners got. The state is asked for only if somebody reports it. */
  notifyPlayerEvent<Name extends keyof PlayerEvents>(
    getState: () => ReportedPlaybackState | undefined,
    name: Name,
    ...values: PlayerEvents[Name]
  ): void;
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
