export interface PushNotifications {
  initialize(): Promise<void>;
  uninitialize(): Promise<void>;
  getToken(): Promise<string>;
  /** The link of the notification that started the application. */
  getInitialNotificationUrl(): Promise<string | undefined>;
  onLinkPress(listener: (url: string) => void): () => void;
}

export interface LocalNotifications {
  initialize(): Promise<void>;
}
