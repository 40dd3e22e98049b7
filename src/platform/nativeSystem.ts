export interface NativeApplication {
  readonly packageName: string;
  readonly name: string;
  readonly banner?: string;
  readonly isGame?: boolean;
}

export interface NativeNotificationAction {
  readonly id: string;
  readonly title: string;
}

export interface NativeNotification {
  readonly id: string;
  readonly title: string;
  readonly text?: string;
  readonly actions?: readonly NativeNotificationAction[];
}

export type NativeNotifications = Readonly<Record<string, NativeNotification>>;

export interface NativeExitInfo {
  readonly reason: 'normal' | 'crash' | 'unknown';
}

export interface IFAParameters {
  readonly ifa: string;
  readonly ifaType: string;
  readonly limitAdTracking: boolean;
}

export interface DeviceEvents {
  nativeNotificationsListChanged: [notifications: NativeNotifications];
  lowMemoryStateDetected: [];
  pipModeChangedEvent: [change: { readonly enabled: boolean }];
  /** 0 leaves picture-in-picture, 1 enters it. */
  pipModeTransitionStartedEvent: [transition: { readonly transitionType: 0 | 1 }];
  playbackStopRequest: [];
  search: [request: { readonly id: string; readonly searchTerm: string }];
  keepAliveTaskStopRequest: [];
}

/** The bridge to the operating system. What a platform can't do rejects with `NotSupported`. */
export interface NativeSystem {
  on<Name extends keyof DeviceEvents>(name: Name, listener: (...values: DeviceEvents[Name]) => void): () => void;

  getSerial(): Promise<string | undefined>;
  getSerialNumber(): Promise<string | undefined>;
  getEthernetMacAddress(): Promise<string | undefined>;
  getSupportedDRMs(): Promise<readonly string[]>;
  getIFAParameters(): Promise<IFAParameters>;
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

  getNativeApplications(): Promise<readonly NativeApplication[]>;
  openNativeApplication(packageName: string): Promise<void>;
  canOpenNativeApplicationLink(link: string): Promise<boolean>;
  openNativeApplicationLink(link: string): Promise<void>;
  openExternalLink(link: string): Promise<void>;
  openNativeStoreLink(searchText?: string): Promise<void>;

  getNativeNotifications(): Promise<NativeNotifications | undefined>;
  dismissNativeNotification(id: string): Promise<void>;
  invokeNativeNotificationsAction(action: NativeNotificationAction): Promise<void>;

  getOsSdkTitles(request: Readonly<Record<string, unknown>>): Promise<readonly unknown[]>;
  sendSearchResult(resultJson: string | null, requestId: string): Promise<void>;
  shareLogs(options: { readonly title: string; readonly logServerAddress?: string }): Promise<void>;
}
