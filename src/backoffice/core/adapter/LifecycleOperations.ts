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
  readonly version: string;
  readonly batchSize: number;
  readonly period: number;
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
