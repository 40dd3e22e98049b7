export interface NativeApplication {
  readonly packageName: string;
  readonly label: string;
  readonly isGame: boolean;
  /** A PNG in Base64. */
  readonly icon: string;
  /** A PNG in Base64. */
  readonly banner?: string;
}

export interface NativeNotification {
  readonly id: string;
  /** The address of a picture. */
  readonly icon: string;
  readonly title: string;
  readonly text: string;
  readonly isClickable: boolean;
  readonly isDismissable: boolean;
}

export type NativeNotifications = Readonly<Record<string, NativeNotification>>;

export enum NativeExitReason {
  Normal = 'normal',
  Crash = 'crash',
  Unknown = 'unknown',
}

export interface NativeExitInfo {
  readonly reason: NativeExitReason;
  /** The moment of the end, as the platform gives it. */
  readonly timestamp: number;
}

export enum PipModeTransitionType {
  DisablePipMode = 0,
  EnablePipMode = 1,
}

export interface SystemSearchRequest {
  /** The answer carries it back. */
  readonly id: string;
  readonly searchTerm: string;
}

export interface SystemSearchItem {
  readonly id: string;
  readonly name: string;
  readonly isSeries: boolean;
  /** In milliseconds. */
  readonly duration: number;
  readonly poster: string;
  readonly productionYear: number;
  readonly isBlocked: boolean;
}

export type SystemSearchResult = Readonly<
  Record<'title' | 'event' | 'channel' | 'recording', readonly SystemSearchItem[]>
>;

export interface IFAParameters {
  readonly ifa: string;
  readonly ifaType: string;
  readonly limitAdTracking: boolean;
}

export interface MediaData {
  readonly id: string;
  readonly type: string;
  /** Empty where the operator has only one. */
  readonly vendor: string;
}

export interface DeviceEvents {
  nativeNotificationsListChanged: [notifications: NativeNotifications];
  /** The viewer has chosen it outside the application, such as in the system's own search. */
  mediaRequest: [mediaData: MediaData];
  /** Where one is on, also at the start and at each return to the application. */
  screenReaderChanged: [isOn: boolean];
  lowMemoryStateDetected: [];
  pipModeChangedEvent: [change: { readonly enabled: boolean }];
  pipModeTransitionStartedEvent: [transition: { readonly transitionType: PipModeTransitionType }];
  playbackStopRequest: [];
  search: [request: SystemSearchRequest | undefined];
  keepAliveTaskStopRequest: [];
}

/**
 * What a platform implements. What it can't do rejects with `NotSupported`. Links and answers to searches go through
 * `NativeSystemModule`.
 */
export interface NativeSystem {
  on<Name extends keyof DeviceEvents>(name: Name, listener: (...values: DeviceEvents[Name]) => void): () => void;

  getSerial(): Promise<string | undefined>;
  getSerialNumber(): Promise<string | undefined>;
  getEthernetMacAddress(): Promise<string | undefined>;
  getSupportedDRMs(): Promise<readonly string[]>;
  getIFAParameters(): Promise<IFAParameters>;
  /** This and the next do nothing where the identifier is the system's, and only its own settings can change it. */
  resetIFA(): Promise<void>;
  setLimitAdTracking(isLimited: boolean): Promise<void>;
  /** The `limitAdTracking` of `IFAParameters`, for whoever may not ask for the identifier. */
  isAdTrackingLimited(): Promise<boolean>;
  isLauncher(): Promise<boolean>;
  isDVBCapable(): Promise<boolean>;
  checkFirstBoot(): Promise<boolean>;
  getNativeExitInfo(): Promise<NativeExitInfo | undefined>;
  getStartScreenId(): Promise<string | undefined>;

  closeApp(): Promise<void>;
  platformBack(): Promise<void>;
  openSystemSettings(): Promise<void>;
  startSearchAssistant(): Promise<void>;
  setScreenReaderState(isOn: boolean): Promise<void>;
  initializeNanoCDN(configuration: string): Promise<void>;

  getNativeApplications(): Promise<readonly NativeApplication[] | undefined>;
  openNativeApplication(packageName: string): Promise<void>;
  canOpenNativeApplicationLink(link: string): Promise<boolean>;
  openNativeApplicationLink(link: string): Promise<void>;
  openExternalLink(link: string): Promise<void>;
  /** Hands the address to whichever application the system has for its scheme. */
  openUrl(url: string): Promise<void>;

  getNativeNotifications(): Promise<NativeNotifications | undefined>;
  dismissNativeNotification(id: string): Promise<void>;
  invokeNativeNotificationsAction(notificationId: string): Promise<void>;

  getOsSdkTitles(request: Readonly<Record<string, unknown>>): Promise<readonly unknown[]>;
  sendSearchResult(resultJson: string | null, requestId: string): Promise<void>;
}
