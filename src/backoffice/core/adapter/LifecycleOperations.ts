import type { Configuration } from '../../../app/config/Configuration';
import type { BODependantFeatures } from '../backOfficeEvents';
import type { PlaybackSessions } from '../playback/PlaybackSessionManager';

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
  /** Runs after each sign-in, before the customer is read. */
  setParameters(): Promise<void>;
  /** The id by which the back office knows this device. */
  generateCpeId(): string;
  getToken(): Promise<string>;
  sendLocation(): Promise<void>;
  getKvoConfiguration(): Promise<KvoConfiguration>;
}
