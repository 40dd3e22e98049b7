import type { Configuration } from '../../../app/config/Configuration';
import type { EventSource } from '../../../core/EventEmitter';
import type { BODependantFeatures } from '../backOfficeEvents';
import type { PlaybackSessions } from '../PlaybackSessionManager';

export interface BackOfficeNotification {
  readonly instanceId: string;
  readonly notificationType: string;
  readonly messageType?: string;
  readonly actionType?: string;
  readonly payload?: string;
  /** The alerts that a `Cancel` withdraws. */
  readonly reference?: readonly string[];
}

/** The channel over which a back office pushes alerts and messages. */
export interface NotificationsManager extends EventSource<{ NotificationReceived: [BackOfficeNotification] }> {
  start(): void;
  stop(): void;
}

/** Where and how often events are reported. */
export interface KvoConfiguration {
  readonly enabled: boolean;
  readonly url: string;
  /** Of the format. */
  readonly version: string;
  /** With this many events waiting, they are sent at once. */
  readonly maxBatch: number;
  /** In seconds. */
  readonly maxPeriod: number;
  /** Lets a package in, in place of a token. */
  readonly magicID: string;
  /** The operator, as the service calls it. */
  readonly opName: string;
  /** By the steady clock. */
  readonly expiresAtMs: number;
}

export interface LifecycleOperations {
  createConfiguration(): Configuration;
  isFeatureSupported(feature: BODependantFeatures): boolean;
  getPlaybackSessionManager(): PlaybackSessions;
  getNotificationsManager(): NotificationsManager | null;
  /** Runs after each sign-in, before the customer is read. */
  setParameters(): Promise<void>;
  /** The id by which the back office knows this device. */
  generateCpeId(): string;
  getToken(): Promise<string>;
  sendLocation(): Promise<void>;
  getKvoConfiguration(): Promise<KvoConfiguration>;
}
