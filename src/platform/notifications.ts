export interface PushNotifications {
  initialize(): Promise<void>;
  uninitialize(): Promise<void>;
  getToken(): Promise<string>;
  /** The link of the notification that started the application. */
  getInitialNotificationUrl(): Promise<string | undefined>;
  onLinkPress(listener: (url: string) => void): () => void;
}

export interface LocalNotification {
  /** A newer one with the same id takes its place. */
  readonly id: string;
  readonly title: string;
  readonly subtitle: string;
  readonly android: {
    readonly channelId: string;
    /** Later ones with this id make no sound. */
    readonly onlyAlertOnce?: boolean;
    readonly progress?: { readonly current: number; readonly max: number };
  };
  /** Those of one thread stand together. */
  readonly ios: { readonly threadId: string };
}

export interface LocalNotifications {
  initialize(): Promise<void>;
  show(notification: LocalNotification): Promise<void>;
  cancel(id: string): Promise<void>;
}
